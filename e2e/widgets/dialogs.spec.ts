import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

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
