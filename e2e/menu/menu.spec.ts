import { demoId } from '../../tenant-server/company/demo-id';
import { expectAccessible, expectAccessibleInBothThemes } from '../support/accessibility';
import { addMenuItem, openSecondBrowser } from '../support/company';
import { enterShell } from '../support/fake-shell';
import { expect, signIn, test } from '../support/tenant';

const lunch = `/menu-item-iframe?id=${demoId('menu item What’s for lunch')}`;

test('the menu opens beside the screen, for the keyboard too, until the window gets narrow', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1300, height: 800 });
  await signIn(page, 'ada', '/calendar');
  const panel = page.getByRole('navigation', { name: 'Menu' });
  await page.getByRole('button', { name: /^Menu/ }).press('Enter');
  await expect(panel.getByRole('button', { name: 'Shift plan' })).toBeVisible();
  await expect(page).toHaveURL(/\/calendar$/);
  await expect.poll(async () => (await panel.boundingBox())?.width).toBeCloseTo(320, -1);
  await expect(panel.getByRole('link', { name: 'Calendar', exact: true })).toHaveAttribute(
    'aria-current',
    'page',
  );
  await expectAccessibleInBothThemes(page);

  const unreached = new Set(await panel.locator('[kavo-menu-card]').allInnerTexts());
  expect(unreached.size).toBeGreaterThan(15);
  const focused = page.locator(':focus');
  while (unreached.size > 0 && (await focused.count()) > 0) {
    await page.keyboard.press('Tab');
    unreached.delete(await focused.innerText());
  }
  expect([...unreached]).toEqual([]);

  await page.getByRole('button', { name: 'Close menu' }).press('Enter');
  await expect(panel).toBeHidden();
  await expect(focused).toHaveText(/^Menu/);
  await page.keyboard.press('Enter');
  await expect(panel).toBeVisible();
  await page.setViewportSize({ width: 700, height: 800 });
  await expect(panel).toBeHidden();
});

test('the menu stays where it was when it leads to another area', async ({ page }) => {
  await page.setViewportSize({ width: 1300, height: 500 });
  await signIn(page, 'ada', '/newsfeed');
  await page.getByRole('button', { name: /^Menu/ }).click();
  const panel = page.getByRole('navigation', { name: 'Menu' });
  const calendar = panel.getByRole('link', { name: 'Calendar', exact: true });
  await calendar.focus();
  const top = async () => (await calendar.boundingBox())?.y;
  const before = await top();
  await panel.hover();
  await page.mouse.wheel(0, 60);
  await expect.poll(top).toBe((before ?? 0) - 60);
  await calendar.press('Enter');
  await expect(page).toHaveURL(/\/calendar$/);
  await expect(calendar).toBeFocused();
  expect(await top()).toBe((before ?? 0) - 60);
});

test('the menu says when its code is lost, and finds it again', async ({ page }) => {
  await page.setViewportSize({ width: 1300, height: 800 });
  let isLost = true;
  await page.route('**/chunk-*.js', async (route) => {
    const file = await route.fetch();
    const isMenu = (await file.text()).includes('kavo-menu-items');
    await (isLost && isMenu ? route.abort() : route.fulfill({ response: file }));
  });
  await signIn(page, 'ada', '/newsfeed');
  const menu = page.getByRole('button', { name: /^Menu/ });
  const panel = page.getByRole('navigation', { name: 'Menu' });
  await page.waitForLoadState();
  // As for all lost code, the page first looks for a newer version by itself.
  const reloaded = page.waitForEvent('load');
  await menu.click();
  await reloaded;
  await menu.click();
  const again = panel.getByRole('button', { name: 'Try again' });
  await expect(again).toBeVisible();
  isLost = false;
  await again.click();
  await expect(panel).toBeHidden();
  await menu.click();
  await expect(panel.getByRole('button', { name: 'Shift plan' })).toBeVisible();
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('what an administrator adds appears at once and opens as it is set to', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ben', '/home');
  await expect(page.getByRole('button', { name: 'Shift plan' })).toBeVisible();
  await expectAccessibleInBothThemes(page);
  const ada = await openSecondBrowser(browser, tenant);
  await signIn(ada, 'ada');
  await addMenuItem(ada, { name: 'Script', url: 'javascript:alert(1)' });
  await addMenuItem(ada, { name: 'Out', url: 'intranet.example/start' });
  await addMenuItem(ada, { name: 'In', url: `${tenant.url}/groups` });
  // Browsers let no such page into the app.
  await addMenuItem(ada, {
    name: 'Old',
    url: 'http://intranet.example/old',
    display_option: 'SHOW_AS_IFRAME',
  });

  const opened: string[] = [];
  page.on('dialog', () => opened.push('dialog'));
  page.context().on('page', (other) => opened.push(other.url()));
  await page.getByRole('button', { name: 'Script' }).click();
  await expect(page.getByText('Linktype is prohibited')).toBeVisible();
  expect(opened).toEqual([]);

  await page.context().route('*://intranet.example/**', (route) => route.fulfill({ body: 'Intranet' }));
  const popup = page.context().waitForEvent('page');
  await page.getByRole('button', { name: 'Out', exact: true }).dblclick();
  await expect(await popup).toHaveURL('https://intranet.example/start');
  const framed = page.context().waitForEvent('page');
  await page.getByRole('button', { name: 'Old', exact: true }).click();
  await expect(await framed).toHaveURL('http://intranet.example/old');
  await page.getByRole('button', { name: 'In', exact: true }).click();
  await expect(page).toHaveURL(/\/groups$/);
  expect(opened).toHaveLength(2);
});

test('a framed page stands after a reload, and whoever may not see it gets to the news', async ({ page }) => {
  await signIn(page, 'ada', '/home');
  await page.getByRole('button', { name: 'What’s for lunch' }).click();
  const soup = page.frameLocator('iframe').getByText('Lentil soup');
  await expect(soup).toBeVisible();
  await expectAccessible(page, 'iframe');
  await page.reload();
  await expect(soup).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\/home$/);

  for (const refused of ['', `?id=${demoId('menu item Shift plan')}`, '?id=unknown']) {
    await page.goto(`/menu-item-iframe${refused}`);
    await expect(page.getByText('Page does not exist.')).toBeVisible();
    await expect(page).toHaveURL(/\/newsfeed$/);
  }
});

test('a framed page does not wait for a list that never comes', async ({ page, tenant }) => {
  await signIn(page, 'ada', lunch);
  await expect(page.locator('iframe')).toBeVisible();
  await tenant.control({ fail: { path: '/api/v2/menu-items/@me', status: 500, times: 100 } });
  await page.reload();
  await expect(page.frameLocator('iframe').getByText('Lentil soup')).toBeVisible();
});

test('on 5 December the doors up to the fifth open', async ({ page }) => {
  await signIn(page, 'ada', '/home');
  await page.clock.setFixedTime(new Date(new Date().getFullYear(), 11, 5, 12));
  await page.getByRole('link', { name: 'Advent calendar' }).click();
  const door = (day: number) => page.getByRole('button', { name: String(day), exact: true });
  await expect(door(24)).toBeVisible();
  await expectAccessible(page);

  // It shakes for a moment only, which may be over before a click has been reported.
  const isShaken = page.waitForFunction(() => document.querySelector('.wrong')?.textContent?.trim() === '6');
  await door(6).click({ force: true });
  await isShaken;
  await expect(page.locator('.wrong')).toBeHidden();
  await expect(page.locator('.open')).toBeHidden();
  for (const day of [5, 1]) {
    // Its right edge has swung away from there.
    await page.locator('.box', { has: door(day) }).click({ position: { x: 190, y: 100 } });
    await expect(page.frameLocator('iframe').getByText(`December ${day}`)).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).click();
  }
});

test('colleagues are found in the directory', async ({ page }) => {
  await signIn(page, 'ada', '/home');
  await page.getByRole('link', { name: 'Employee directory' }).click();
  await expect(page.getByRole('button', { name: 'Ben Okafor' })).toBeVisible();
  await expectAccessible(page);
  // From far down, too, one sees the first who are found.
  const list = page.locator('kavo-user-list');
  const first = list.getByRole('button', { name: 'Ada Byron' });
  await list.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  await expect(first).toBeHidden();
  await page.keyboard.type('a');
  await expect(first).toBeInViewport();
  await page.keyboard.press('Backspace');
  await page.keyboard.type('fatima');
  await expect(page.getByRole('button', { name: 'Ben Okafor' })).toBeHidden();
  await page.getByRole('button', { name: 'Fatima Haddad' }).press('Enter');
  await expect(page.getByRole('dialog')).toContainText('Fatima Haddad');
});

test('the phone’s app opens entries in its own browser, which forgets what it knew when they are held', async ({
  page,
  tenant,
}) => {
  const { host } = new URL(tenant.url);
  await page.addInitScript((system) => {
    const preferences = JSON.stringify({ system_url: system, verified_system_url: system });
    sessionStorage.setItem('shell preferences', preferences);
    const opened: string[] = [];
    Object.assign(window, {
      opened,
      cordova: { InAppBrowser: { open: (...options: string[]) => opened.push(options.join(' ')) } },
    });
  }, host);
  const shell = await enterShell(page, 'ios', { 'AppLauncher.canOpenUrl': { value: false } });
  await signIn(page, 'ada', '/home');
  const opened = () => page.evaluate<string[]>('opened');

  await page.getByRole('button', { name: 'Pay slips' }).click();
  await page.getByRole('button', { name: 'Pay slips' }).click({ delay: 2300 });
  await expect.poll(opened).toHaveLength(2);
  expect(await opened()).toEqual([
    expect.stringMatching(/^https:\/\/example.com\/pay _blank .*clearcache=no/),
    expect.stringMatching(/^https:\/\/example.com\/pay _blank .*clearcache=yes/),
  ]);

  // Holding an entry that has no page to forget is only a slow click.
  await page.getByRole('button', { name: 'Shift plan' }).click({ delay: 2300 });
  await expect
    .poll(async () => (await shell.calls()).findLast(({ plugin }) => plugin === 'Browser')?.options)
    .toMatchObject({ url: 'https://example.com/shifts' });
  await expect(page.getByRole('link', { name: 'Download app' })).toBeHidden();
  await expect(page.getByRole('link', { name: 'Admin dashboard' })).toBeHidden();
});
