/*
 * Writes and publishes a post with a survey without touching the mouse, checking at each new field
 * that the focus has moved there by itself, because the typed text goes wherever the focus is.
 */
import { editorOf } from '../support/editors';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

test('a post with a survey is written by keys alone', async ({ page }) => {
  await signIn(page, 'ada');
  await expect(page.locator('kavo-post').first()).toBeVisible();
  await tabTo(page, 'button', /^Post$/);
  await page.keyboard.press('Enter');
  await tabTo(page, 'button', 'All of Acme');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: 'Title' })).toBeFocused();
  await page.keyboard.type('By keys');
  const { choices } = editorOf(page);
  await tabTo(page, 'button', 'Add survey');
  await page.keyboard.press('Enter');
  await expect(choices.first()).toBeFocused();
  await page.keyboard.type('Yes');
  await tabTo(page, 'button', /^Add$/);
  await page.keyboard.press('Enter');
  // Counting from zero, this is the third choice, the one just added. The second stays empty, and
  // the post still shows the other two in order.
  await expect(choices.nth(2)).toBeFocused();
  await page.keyboard.type('Perhaps');
  await tabTo(page, 'button', 'Create');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('article', { name: 'By keys', exact: true })).toContainText(/Yes.*Perhaps/);
});
