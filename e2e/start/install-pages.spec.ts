import { devices } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, test } from '../support/tenant';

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

test('a server that needs a newer app says so within a quarter of an hour', async ({ page, tenant }) => {
  await page.clock.install();
  await page.goto('/');
  await page.getByLabel('Username').fill('ada');
  await page.getByLabel('Password').fill('demo');
  await page.getByRole('button').click();
  await expect(page.getByRole('main')).toBeVisible();
  await tenant.control({ set: { apiVersion: '2' } });
  await page.clock.runFor('15:01');
  await expect(page.getByRole('heading', { name: 'New version available' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Update now' })).toBeVisible();
});
