import { type Page } from '@playwright/test';
import { expect, signIn, test } from '../support/tenant';

/** Goes on with the Tab key until something of this name has the focus. */
async function tabTo(
  page: Page,
  role: Parameters<Page['getByRole']>[0],
  name: string | RegExp,
): Promise<void> {
  const wanted = page.getByRole(role, { name }).and(page.locator(':focus'));
  await expect(async () => {
    await page.keyboard.press('Tab');
    await expect(wanted).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10] });
}

test('a post with a survey is written by keys alone', async ({ page }) => {
  await signIn(page, 'ada');
  await expect(page.locator('kavo-post').first()).toBeVisible();
  await tabTo(page, 'button', /^Post$/);
  await page.keyboard.press('Enter');
  await tabTo(page, 'button', 'All of Acme');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: 'Title' })).toBeFocused();
  await page.keyboard.type('By keys');
  await tabTo(page, 'button', 'Add survey');
  await page.keyboard.press('Enter');
  await page.keyboard.type('Yes');
  await tabTo(page, 'button', /^Add$/);
  await page.keyboard.press('Enter');
  await page.keyboard.type('Perhaps');
  await tabTo(page, 'button', 'Create');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('article', { name: 'By keys', exact: true })).toContainText(/Yes.*Perhaps/);
});
