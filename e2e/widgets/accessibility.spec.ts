import { readdirSync } from 'node:fs';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

const ending = '.examples.ts';
const names = readdirSync('src/widgets')
  .filter((file) => file.endsWith(ending))
  .map((file) => file.slice(0, -ending.length));

for (const name of names) {
  test(`the ${name} can be read and reached, in light and dark`, async ({ page }) => {
    await signIn(page, 'ada', `/widgets/${name}`);
    await expect(page.getByRole('link', { name, exact: true })).toHaveAttribute('aria-current', 'page');
    await expect(page.locator('router-outlet + *').last()).toBeVisible();
    await expect(page.locator('kavo-example[aria-busy=true]')).toHaveCount(0);
    for (const mode of ['light', 'dark']) {
      await test.step(mode, () => expectAccessible(page));
      await page.getByRole('button', { name: 'Light or dark' }).click();
    }
  });
}

test('contrast themes tell what is chosen from what is not', async ({ page }) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await signIn(page, 'ada', '/widgets/controls');
  for (const role of ['checkbox', 'switch', 'radio'] as const) {
    const [chosen, other] = [true, false].map((checked) => page.getByRole(role, { checked }).first());
    expect((await chosen!.screenshot()).equals(await other!.screenshot()), role).toBe(false);
  }
  const row = page.getByRole('button', { name: 'Everybody who works in the warehouse' });
  const open = await row.screenshot();
  await row.evaluate((button) => button.removeAttribute('aria-current'));
  expect((await row.screenshot()).equals(open), 'the open one of many').toBe(false);
});
