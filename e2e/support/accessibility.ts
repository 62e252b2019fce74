import AxeBuilder from '@axe-core/playwright';
import { expect, type Page, test } from '@playwright/test';
import { allReady } from '../../design-system/testing/all-ready';
import { showRenderedChildren } from '../../design-system/testing/show-rendered-children';

/** To be called on every screen of a journey. What people bring along, such as the inside of a document, is theirs. */
export async function expectAccessible(page: Page, exceptIn = 'kavo-avatar'): Promise<void> {
  await page.locator('body').evaluate(allReady);
  await standStill(page);
  await page.evaluate(showRenderedChildren);
  // The letters in avatars are decoration: the name stands beside them.
  const { violations } = await new AxeBuilder({ page }).exclude('kavo-avatar').exclude(exceptIn).analyze();
  await page.evaluate(() =>
    document.querySelectorAll('*').forEach((element) => Reflect.deleteProperty(element, 'childNodes')),
  );
  const found = violations.map(({ help, nodes }) => [help, ...nodes.map(({ html }) => html)]);
  expect.soft(found).toEqual([]);
}

/** Colours that still fade have another contrast. What moves for as long as it is shown is not waited for. */
async function standStill(page: Page): Promise<void> {
  await page.waitForFunction(() =>
    document
      .getAnimations()
      .every(
        ({ playState, effect }) =>
          playState !== 'running' || effect?.getComputedTiming().endTime === Infinity,
      ),
  );
}

export async function expectAccessibleInBothThemes(page: Page): Promise<void> {
  await test.step('in light', () => expectAccessible(page));
  await page.evaluate(() => document.documentElement.classList.add('dark-theme'));
  await test.step('in the dark', () => expectAccessible(page));
  await page.evaluate(() => document.documentElement.classList.remove('dark-theme'));
}
