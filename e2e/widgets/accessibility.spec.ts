import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('every widget can be read and reached, in light and dark', async ({ page }) => {
  test.setTimeout(180_000);
  await signIn(page, 'ada', '/widgets');
  for (const link of await page.getByRole('navigation').first().getByRole('link').all()) {
    await link.click();
    await expect(page.locator('router-outlet + *').last()).toBeVisible();
    for (const mode of ['light', 'dark']) {
      await test.step(`${await link.textContent()}, ${mode}`, () => expectAccessible(page));
      await page.getByRole('button', { name: 'Light or dark' }).click();
    }
  }
});
