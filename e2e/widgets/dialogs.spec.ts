import { expect, openAccount, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('a question whose answer takes a while shows that it waits, and then closes', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/dialogs');
  await page.getByRole('button', { name: 'Delete post' }).click();
  const dialog = page.getByRole('dialog');
  const confirm = dialog.getByRole('button', { name: 'Delete' });
  await expect(confirm).toBeFocused();

  // Looked at inside the page, which answers sooner than a slow machine asks.
  const { before, meanwhile, isSpinning } = await confirm.evaluate(async (button: HTMLButtonElement) => {
    const before = button.offsetWidth;
    button.click();
    while (!button.disabled) {
      await new Promise(requestAnimationFrame);
    }
    return { before, meanwhile: button.offsetWidth, isSpinning: !!button.querySelector('kavo-spinner') };
  });
  expect({ meanwhile, isSpinning }).toEqual({ meanwhile: before, isSpinning: true });
  await expect(dialog).toBeHidden();
});

test('a double click opens a dialog once, and leaves it open', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/dialogs');
  const dialog = page.getByRole('dialog');
  const open = page.getByRole('button', { name: 'Page', exact: true });
  await page.route('**/chunk-*.js', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    await route.continue();
  });
  for (const step of ['while its code is on its way', 'once that is there']) {
    await test.step(step, async () => {
      await open.dblclick();
      await expect(dialog.getByRole('button', { name: 'Done' })).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(dialog).toHaveCount(0);
    });
  }
});

test('going back closes what was opened last, and stays on the screen', async ({ page }) => {
  await signIn(page, 'ada', '/groups');
  await page.getByRole('link', { name: 'News' }).click();
  await page.getByRole('button', { name: 'Search' }).click();
  const search = page.getByRole('dialog', { name: 'Search' });
  await expect(search).toBeVisible();
  await page.goBack();
  await expect(search).toBeHidden();

  await openAccount(page);
  await page.getByRole('button', { name: 'On leave message' }).click();
  const field = page.getByRole('combobox', { name: 'Start date' });
  const calendar = page.getByRole('dialog', { name: 'Start date' });
  await field.click();
  await expect(calendar).toBeVisible();
  await page.goBack();
  await expect(calendar).toBeHidden();
  await expect(field).toBeVisible();
  await page.goBack();
  await expect(field).toBeHidden();
  await expect(page).toHaveURL(/newsfeed/);
});
