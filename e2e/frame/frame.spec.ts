import { devices } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { editorOf } from '../support/editors';
import { fingersOn } from '../support/fingers';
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
  await expect.poll(lengths).toEqual(['8px', '420px', '816px']);

  await page.getByRole('button', { name: /^Menu/ }).click();
  await expect(page).toHaveURL(/\/newsfeed$/);
  await expect.poll(lengths).toEqual(['8px', '320px', '596px']);
  await page.getByRole('link', { name: 'Calendar', exact: true }).click();
  await expect(page.getByRole('heading', { name: /\d{4}/ })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Close menu' }).click();
  await expect(page.getByRole('heading', { name: 'Menu' })).toBeHidden();

  const menu = page.getByRole('link', { name: /^Menu/ });
  await page.setViewportSize({ width: 768, height: 800 });
  await expect(menu).not.toHaveAttribute('aria-current');
  await expect.poll(lengths).toEqual(['8px', '320px', '384px']);
  await expect.poll(() => page.evaluate(() => document.documentElement.scrollWidth)).toBe(768);
  await page.setViewportSize({ width: 767, height: 800 });
  await expect(menu).toHaveAttribute('aria-current', 'page');
  await menu.click();
  await expect(page.getByRole('button', { name: 'Your account settings' })).toBeVisible();
  await expectAccessible(page);
});

test('rows and heads have room for text of double size', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 700 });
  await signIn(page, 'ada', '/home/employees');
  const enlarge = () => page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  await enlarge();
  const places = async () => {
    const rows = page.getByRole('listitem');
    const parts = [
      page.getByRole('heading', { name: 'Employee directory' }),
      page.getByRole('searchbox'),
      rows.nth(0).getByText('Ada Byron', { exact: true }),
      rows.nth(0).getByText('Management', { exact: true }),
      rows.nth(1).getByText('Amara Diallo', { exact: true }),
    ];
    return Promise.all(parts.map((part) => part.boundingBox()));
  };
  await expect(async () => {
    const boxes = await places();
    boxes.slice(1).forEach((box, index) => {
      const above = boxes[index]!;
      expect(box!.y).toBeGreaterThanOrEqual(above.y + above.height);
    });
  }).toPass();

  await page.goto('/messages');
  await page.getByRole('link', { name: /Ben Okafor/ }).click();
  await enlarge();
  const name = page.getByRole('heading', { name: 'Ben Okafor' });
  await expect.poll(() => name.evaluate((each) => each.scrollWidth - each.clientWidth)).toBe(0);
  await page.getByRole('button', { name: 'Emoji', exact: true }).click();
  await expect(page.getByRole('tab', { name: 'Flags' })).toBeInViewport({ ratio: 0.9 });
});

test('a second and a third click on what closes a dialog do nothing to what lies below it', async ({
  page,
  context,
}) => {
  // As on phones, which count no taps.
  await context.addInitScript(() => {
    const countAsFirst = (click: Event) => Object.defineProperty(click, 'detail', { value: 1 });
    addEventListener('click', countAsFirst, { capture: true });
  });
  await signIn(page, 'ada', '/tasks/actor');
  await page.getByRole('button', { name: 'Task', exact: true }).click();
  const { title, button } = editorOf(page);
  await title.fill('Sweep the yard');
  await button('Assign people').click();
  await page.getByRole('option').first().click();
  // "Create" stands in the same place.
  await button('Done').click({ clickCount: 3, delay: 50 });
  await button('Due date').click();
  await expect(page.getByRole('dialog', { name: 'Due date' })).toBeVisible();
});

test.describe('on a phone', () => {
  const { userAgent, viewport, isMobile, hasTouch } = devices['Pixel 7'];
  test.use({ userAgent, viewport, isMobile, hasTouch });

  test('two fingers zoom a post, and then one moves it, which is no way back to the news', async ({
    page,
  }) => {
    await signIn(page, 'ada', '/newsfeed');
    await page.locator('kavo-post').getByRole('heading').first().click();
    await expect(page.getByRole('heading', { name: 'Post details' })).toBeVisible();
    const view = (value: 'scale' | 'offsetLeft') => page.evaluate((name) => visualViewport![name], value);
    const touch = await fingersOn(page);
    /** Each finger goes its way in small steps. */
    const move = async (...ways: [from: number, to: number][]) => {
      await touch('touchStart', ...ways.map(([from]) => from));
      for (let step = 1; step <= 10; step++) {
        await touch('touchMove', ...ways.map(([from, to]) => from + ((to - from) * step) / 10));
      }
      await touch('touchEnd');
    };

    // Not far: a list that keeps its own scrolling to itself would then hold the page as well.
    await move([90, 20], [310, 380]);
    await expect.poll(() => view('scale')).toBeGreaterThan(1.5);
    const before = await view('offsetLeft');
    // The browser may still be busy with the first gesture.
    await expect(async () => {
      await move([100, 300]);
      expect(await view('offsetLeft')).toBeLessThan(before);
    }).toPass();
    await expect(page).toHaveURL(/\/post\//);
  });
});
