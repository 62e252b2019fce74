/*
 * Checks who gets into the admin area, who is put out of it, and how it is used by keyboard.
 * Whoever is refused ends up at the newsfeed, and the tests wait for that address. Roles and the
 * live connection are changed through tenant.control while the page stays open.
 */
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

const PHONE = 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/126.0 Mobile Safari/537.36';

// With a desktop browser ada does get in, as the tests below show, so in the second row the user
// agent alone makes the difference.
for (const [who, userName, userAgent] of [
  ['an employee', 'ben', undefined],
  ['an administrator on a phone', 'ada', PHONE],
] as const) {
  test(`the admin area is closed to ${who}`, async ({ browser, tenant }) => {
    // The user agent is fixed when a context is created, which is why each case needs its own.
    const context = await browser.newContext({ baseURL: tenant.url, locale: 'en-US', userAgent });
    const page = await context.newPage();
    await signIn(page, userName, '/admin-dashboard/groups');
    await expect(page).toHaveURL(/\/newsfeed$/);
    await expect(page.locator('kavo-admin-dashboard')).toHaveCount(0);
  });
}

test('whoever loses the role is led out of the admin area, and does not get in again', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/admin-dashboard');
  await expect(page).toHaveURL(/\/admin-dashboard\/groups$/);
  // The open dialog has to vanish together with the page behind it.
  await page.getByRole('button', { name: 'New group' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await tenant.control({ dismiss: 'ada' });
  await expect(page).toHaveURL(/\/newsfeed$/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goto('/admin-dashboard/groups');
  await expect(page).toHaveURL(/\/newsfeed$/);
});

test('whoever loses the role while the live connection is lost is led out once it is back', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/admin-dashboard');
  await expect(page.getByRole('button', { name: 'New group' })).toBeVisible();
  // Waits from before the connection is cut, or the message could be missed.
  const noticed = page.waitForEvent('console', (message) => message.text().includes('no connection'));
  // The order counts: as new connections are refused first, the dropped one cannot be back before
  // ada is dismissed, and the page has to learn of it after reconnecting.
  await tenant.control({ live: 'refuse' }, { live: 'drop' }, { dismiss: 'ada' });
  await noticed;
  await tenant.control({ live: 'accept' });
  await expect(page).toHaveURL(/\/newsfeed$/);
});

test('an administrator finds the way by keys, and out again', async ({ page, tenant }) => {
  await tenant.control({ set: { runtimeConfig: { adventCalendarEnabled: false } } });
  // An unknown address below the admin area leads to the groups.
  await signIn(page, 'ada', '/admin-dashboard/nowhere');
  const drawer = page.getByRole('navigation', { name: 'Admin Dashboard' });
  await expect(drawer.getByRole('link', { name: 'Groups' })).toHaveAttribute('aria-current', 'page');
  await expect(drawer.getByRole('link', { name: 'Advent calendar' })).toHaveCount(0);

  await tabTo(page, 'link', 'Configurations');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/configuration\/notification$/);
  await expect(page.getByRole('heading', { name: 'Configurations' })).toBeVisible();
  await expectAccessibleInBothThemes(page);

  const opened = page.waitForEvent('popup');
  await drawer.getByRole('link', { name: 'Excel import' }).press('Enter');
  await expect((await opened).getByRole('heading', { name: 'Excel import' })).toBeVisible();
  await expect(page).toHaveURL(/\/configuration\/notification$/);

  await page.getByRole('link', { name: 'Go to the app' }).press('Enter');
  await expect(page).toHaveURL(/\/newsfeed$/);
});
