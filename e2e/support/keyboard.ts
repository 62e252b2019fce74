import { expect, type Page } from '@playwright/test';

/** More than any page has between two places. */
const MOST_STEPS = 200;

/** Goes on, or back, with the Tab key until something of this name has the focus. */
export async function tabTo(
  page: Page,
  role: Parameters<Page['getByRole']>[0],
  name: string | RegExp,
  key: 'Tab' | 'Shift+Tab' = 'Tab',
): Promise<void> {
  const wanted = page.getByRole(role, { name });
  await expect(wanted.first()).toBeVisible();
  const reached = wanted.and(page.locator(':focus'));
  for (let step = 0; step < MOST_STEPS && !(await reached.isVisible()); step++) {
    await page.keyboard.press(key);
  }
  await expect(reached).toBeVisible();
}
