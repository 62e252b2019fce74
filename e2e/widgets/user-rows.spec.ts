import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('a list of people fills itself page by page, and holds only the rows in sight', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/people');
  const list = page.locator('kavo-user-list').first();
  const rows = list.getByRole('listitem');
  const chosen = page.getByRole('status', { name: 'Chosen' });
  // Three come at a time, which is less than there is room for.
  await expect(rows.filter({ hasText: 'Anh Trần' })).toBeVisible();

  await rows.first().getByText('Management').click();
  await expect(chosen).toHaveText('Ada Byron');
  await rows.nth(1).getByRole('button', { name: 'More' }).click();
  await expect(chosen).toHaveText('Ada Byron');
  await rows.first().getByRole('button', { name: 'Ada Byron' }).focus();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(chosen).toHaveText('Amara Diallo');

  await expect(async () => {
    await list.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await expect(rows.filter({ hasText: 'Deniz' })).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [50] });
  await expect(rows.filter({ hasText: 'Ada Byron' })).toHaveCount(0);
});

test('people are ticked by clicks and keys, but for those who cannot be', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/people');
  const options = page.getByRole('listbox', { name: 'Recipients' }).getByRole('option');
  const ticked = options.and(page.getByRole('option', { selected: true }));

  await options.first().click();
  await expect(ticked).toHaveText(/Ada Byron/);
  await options.nth(1).click({ force: true });
  await page.keyboard.press('Enter');
  await expect(ticked).toHaveCount(1);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Space');
  await expect(ticked).toHaveText([/Ada Byron/, /Anders Holm/]);

  // The list itself has the focus once its row was scrolled away.
  await page.getByRole('listbox', { name: 'Recipients' }).focus();
  await page.keyboard.press('ArrowDown');
  await expect(options.first()).toBeFocused();
});
