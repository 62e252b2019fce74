import { devices, type Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

const visitors = [
  ['an iPhone', devices['iPhone 14'], 'Download the app now!'],
  [
    'an iPad, which says that it is a Mac',
    { ...devices['Desktop Safari'], hasTouch: true },
    'Download the app now!',
  ],
  ['a desktop with Chrome', devices['Desktop Chrome'], 'Install the app now!'],
  ['a desktop with another browser', devices['Desktop Firefox'], 'Please use Google Chrome'],
] as const;

for (const [name, { userAgent, viewport, hasTouch }, title] of visitors) {
  test.describe(name, () => {
    test.use({ userAgent, viewport, hasTouch });

    test(`is told "${title}", and may go on in the browser`, async ({ page, tenant }) => {
      await tenant.control({ set: { cookies: { kavo_skipLandingPage: 'false' } } });
      await page.goto('/');
      await expect(page.getByRole('heading', { name: title })).toBeVisible();
      await expectAccessible(page);
      await page.getByRole('button', { name: /^Continue/ }).click();
      await expect(page.getByLabel('Username')).toBeVisible();
    });
  });
}

test('the app can be installed as soon as the browser offers it', async ({ page, tenant }) => {
  await tenant.control({ set: { cookies: { kavo_skipLandingPage: 'false' } } });
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Install the app now!' })).toBeVisible();
  const install = page.getByRole('button', { name: 'Install', exact: true });
  await expect(install).toBeHidden();
  await page.evaluate(() => dispatchEvent(new Event('beforeinstallprompt')));
  await expect(install).toBeVisible();
});

/** Lets quarters of an hour pass until the page has looked for a newer app and this is to be seen. */
async function waitFor(page: Page, outcome: () => Promise<boolean>): Promise<void> {
  await expect(async () => {
    await page.clock.runFor('15:01');
    await expect.poll(outcome, { timeout: 1000 }).toBe(true);
  }).toPass();
}

test('a server that needs a newer app says so', async ({ page, tenant }) => {
  await page.clock.install();
  await signIn(page, 'ada');
  await tenant.control({ set: { apiVersion: '2' } });
  await waitFor(page, () => page.getByRole('heading', { name: 'New version available' }).isVisible());
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Update now' })).toBeVisible();
});

test('a newer build is offered as soon as its start page is there, and comes with a click', async ({
  page,
  tenant,
}) => {
  await page.clock.install();
  await signIn(page, 'ada');
  const load = page.getByRole('button', { name: 'Load' });
  const answers: number[] = [];
  page.on('response', (answer) => answer.url().endsWith('/index.html') && answers.push(answer.status()));

  // The server is being replaced, and still has the former files.
  await tenant.control({ set: { appVersion: '2' } });
  await waitFor(page, async () => answers.includes(304));
  await expect(load).toBeHidden();

  await page.route('**/index.html', async (route) => {
    const headers = await route.request().allHeaders();
    await route.continue({ headers: { ...headers, 'if-none-match': 'former' } });
  });
  await waitFor(page, () => load.isVisible());
  const loaded = page.waitForEvent('load');
  await load.click();
  await loaded;
  await expect(page.getByRole('main')).toBeVisible();
  await expect(load).toBeHidden();
});
