import { readdirSync } from 'node:fs';
import { type Locator } from '@playwright/test';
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

  const expectShown = async (mark: string, element: Locator) => {
    await expect(element).toHaveAttribute(mark, /true|page/);
    const marked = await element.screenshot();
    await element.evaluate((each, name) => each.removeAttribute(name), mark);
    expect((await element.screenshot()).equals(marked), mark).toBe(false);
  };
  await expectShown(
    'aria-current',
    page.getByRole('button', { name: 'Everybody who works in the warehouse' }),
  );
  await page.goto('/widgets/inputs');
  const chip = page.getByRole('button', { name: '3 of 12 done' });
  await chip.click();
  await expectShown('aria-pressed', chip);
  await page.goto('/newsfeed');
  await expectShown('aria-current', page.getByRole('link', { name: 'News', exact: true }));
});
