import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

test('wide windows have the rail and the menu beside it, narrow ones the areas at the bottom', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1300, height: 800 });
  await signIn(page, 'ada');
  const lengths = () =>
    page.evaluate(() =>
      ['--vh', '--index-width', '--detail-width'].map((name) =>
        document.documentElement.style.getPropertyValue(name),
      ),
    );
  expect(await lengths()).toEqual(['8px', '420px', '816px']);

  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await expect(page).toHaveURL(/\/newsfeed$/);
  expect(await lengths()).toEqual(['8px', '320px', '596px']);
  await page.getByRole('link', { name: 'Calendar', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Calendar' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Close menu' }).click();
  await expect(page.getByRole('heading', { name: 'Menu' })).toBeHidden();

  const menu = page.getByRole('link', { name: 'Menu', exact: true });
  await page.setViewportSize({ width: 768, height: 800 });
  await expect(menu).not.toHaveAttribute('aria-current');
  expect(await lengths()).toEqual(['8px', '320px', '384px']);
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(768);
  await page.setViewportSize({ width: 767, height: 800 });
  await expect(menu).toHaveAttribute('aria-current', 'page');
  await menu.click();
  await expect(page.getByRole('button', { name: 'Your account settings' })).toBeVisible();
  await expectAccessible(page);
});
