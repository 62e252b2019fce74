import { type Page } from '@playwright/test';
import { fileURLToPath } from 'node:url';
import { expectAccessible } from '../support/accessibility';
import { enterShell } from '../support/fake-shell';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

async function openViewers(page: Page, name: string): Promise<void> {
  await signIn(page, 'ada', '/widgets');
  await page.getByRole('link', { name: 'viewers' }).click();
  await page.getByRole('button', { name }).click();
}

test.describe('a PDF', () => {
  /** Of the first page, where 100 % is its size on paper. */
  const percent = (page: Page) =>
    page
      .getByRole('region', { name: 'Page 1', exact: true })
      .evaluate((sheet) => Math.round((sheet.getBoundingClientRect().width / 793.3) * 100));

  test('is read, enlarged and printed', async ({ page }) => {
    await page.addInitScript(() => {
      window.print = () => Object.assign(top!, { printedPages: document.images.length });
    });
    await openViewers(page, 'Handbook.pdf');
    const dialog = page.getByRole('dialog', { name: 'Handbook.pdf' });
    const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click();
    await expect(dialog.getByText('1 / 12')).toBeVisible();
    await expect(dialog.getByText('Hall 3, Leipzig')).toBeVisible();
    await expectAccessible(page, '.structTree');
    await page.keyboard.press('Tab');
    await expect(dialog.getByRole('button', { name: 'Print' })).toBeFocused();

    const zoomOut = dialog.getByRole('button', { name: 'Zoom out' });
    await expect(async () => {
      await zoomOut.press('Enter');
      await expect(zoomOut).toBeDisabled({ timeout: 100 });
    }).toPass();
    await expect(zoomOut).toBeFocused();
    await press('Fit to width');
    await press('Fit to page');
    await press('Zoom in');
    await expect.poll(() => percent(page)).toBe(100);
    await press('Zoom in');
    await expect.poll(() => percent(page)).toBe(125);

    await press('Pages');
    await press('Page 7');
    await expect(dialog.getByText('7 / 12')).toBeVisible();
    await expectAccessible(page, '.structTree');
    await press('Two pages side by side');
    await press('Fit to width');
    await expect(dialog.getByRole('region', { name: 'Page 8' })).toBeInViewport({ ratio: 0.5 });

    await press('Print');
    await expect.poll(() => page.evaluate('window.printedPages')).toBe(12);
    await page.keyboard.press('Escape');
    await expect(dialog).toBeHidden();
  });

  test('that is protected asks for its password until it is right', async ({ page }) => {
    const path = fileURLToPath(new URL('protected.pdf', import.meta.url));
    await page.route('**/media/general/**', (route) => route.fulfill({ path }));
    await openViewers(page, 'Handbook.pdf');
    const field = page.getByLabel('Password');
    await expect(field).toBeFocused();
    await field.fill('wrong');
    await field.press('Enter');
    await expect(page.getByText('This is not the right password.')).toBeVisible();
    await expectAccessible(page);
    await field.fill('secret');
    await field.press('Enter');
    await expect(page.getByText('1 / 1')).toBeVisible();
  });

  test('that cannot be loaded says so and closes', async ({ page }) => {
    await openViewers(page, 'Shift plan');
    await expect(page.getByText('Something went wrong. Please retry.')).toBeVisible();
    await expect(page.getByRole('dialog')).toBeHidden();
  });
});

test.describe('the gallery', () => {
  test.use({ hasTouch: true });

  test('is paged through, zoomed and left by keys', async ({ page }) => {
    // In a lift; the picture comes a little later.
    await page.route(/6d71f8e0/, (route) => route.abort(), { times: 1 });
    await openViewers(page, 'Gallery');
    const dialog = page.getByRole('dialog');
    const zoomOf = (name: string) =>
      dialog
        .getByRole('img', { name })
        .evaluate((picture) => picture.getBoundingClientRect().width / (picture as HTMLElement).offsetWidth);
    await expect(dialog.getByRole('img', { name: 'Warehouse' })).toBeVisible();
    await expect(dialog.getByRole('button', { name: 'Previous' })).toBeHidden();
    await expectAccessible(page);

    await page.evaluate(() =>
      document.addEventListener('keydown', ({ key }) => Object.assign(window, { heardBelow: key })),
    );
    await page.keyboard.press('+');
    await expect.poll(() => zoomOf('Warehouse')).toBeCloseTo(3, 1);
    await page.keyboard.press('ArrowRight');
    await expect(dialog.getByText('1 / 4')).toBeHidden();
    await page.keyboard.press('-');
    await expect(dialog.getByText('1 / 4')).toBeVisible();
    await page.keyboard.press('ArrowRight');
    await expect(dialog.getByText('2 / 4')).toBeVisible();
    await page.keyboard.press('ArrowRight');
    await expect(dialog.getByLabel('Tour')).toBeVisible();
    await expectAccessible(page);
    await page.keyboard.press('Escape');
    await expect(dialog).toBeHidden();
    expect(await page.evaluate('window.heardBelow')).toBeUndefined();
  });

  test('follows the fingers', async ({ page, context }) => {
    await openViewers(page, 'Gallery');
    const dialog = page.getByRole('dialog');
    const devTools = await context.newCDPSession(page);
    type Finger = [x: number, y: number];
    /** Each finger goes from the first of its places to the second. */
    const move = async (...fingers: [from: Finger, to: Finger][]) => {
      const touch = (type: 'touchStart' | 'touchMove', place: 0 | 1) =>
        devTools.send('Input.dispatchTouchEvent', {
          type,
          touchPoints: fingers.map((finger, id) => ({ x: finger[place][0], y: finger[place][1], id })),
        });
      await touch('touchStart', 0);
      await touch('touchMove', 1);
      await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    };
    const picture = dialog.getByRole('img');
    await expect(picture).toBeVisible();

    await move([
      [600, 300],
      [400, 310],
    ]);
    await expect(dialog.getByText('2 / 4')).toBeVisible();
    await expect(dialog.getByRole('img', { name: 'Forklift' })).toBeVisible();
    // The picture before it has left.
    await expect(picture).toHaveCount(1);

    // Apart: the picture grows, and fingers move it from now on.
    await move(
      [
        [500, 300],
        [400, 300],
      ],
      [
        [600, 300],
        [700, 300],
      ],
    );
    await expect(dialog.getByText('2 / 4')).toBeHidden();
    await move([
      [600, 300],
      [400, 310],
    ]);
    await move([
      [600, 300],
      [610, 500],
    ]);
    await expect(dialog.getByRole('img', { name: 'Forklift' })).toBeVisible();

    await picture.dblclick();
    await expect
      .poll(() => picture.evaluate((element) => element.getBoundingClientRect().top))
      .toBeGreaterThan(0);
    await move([
      [600, 300],
      [610, 500],
    ]);
    await expect(dialog).toBeHidden();
  });

  test('takes another picture for the one on show', async ({ page }) => {
    await openViewers(page, 'Portrait');
    const picture = page.getByRole('dialog').getByRole('img');
    await expect(picture).toHaveAttribute('src', /media/);
    await expect(picture).toBeInViewport({ ratio: 1 });
    const path = fileURLToPath(new URL('../../tenant-server/company/files/demo/party.jpg', import.meta.url));
    await page.getByLabel('Change').setInputFiles(path);
    await expect(picture).toBeHidden();
    await expect(picture).toHaveAttribute('src', /^blob:/);
  });
});

test('the iOS app asks whether to open or to save a PDF', async ({ page, tenant }) => {
  const { host } = new URL(tenant.url);
  await page.addInitScript((company) => {
    const preferences = { system_url: company, verified_system_url: company };
    sessionStorage.setItem('shell preferences', JSON.stringify(preferences));
    const open = (...call: string[]) => Object.assign(window, { opened: call });
    Object.assign(window, { cordova: { InAppBrowser: { open } } });
  }, host);
  const shell = await enterShell(page, 'ios');
  await openViewers(page, 'Handbook.pdf');
  await page.getByRole('button', { name: 'Download' }).click();
  const shared = async () => (await shell.calls()).find(({ method }) => method === 'shareFile')?.options;
  await expect.poll(shared).toMatchObject({ filename: 'handbook.pdf', contentType: 'application/pdf' });

  await page.getByRole('button', { name: 'Handbook.pdf' }).click();
  await page.getByRole('button', { name: 'Open' }).click();
  await expect
    .poll(() => page.evaluate('window.opened'))
    .toEqual([expect.stringContaining(`${tenant.url}/media/`), '_blank', expect.stringContaining('Done')]);
});
