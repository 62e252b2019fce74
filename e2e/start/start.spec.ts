/*
 * Drives the app through starts at which its configuration, code, icons, browser storage or server
 * lets it down, and checks what people then see. Trouble comes from two sides: `tenant.control`
 * changes what the tenant's server answers, while `page.route` holds back or replaces requests on
 * their way out of the browser. Order matters throughout: a fault is set before the request it has
 * to hit, and a wait for a console line, a response or a load begins before the step that causes
 * it. Results are read from the page, its IndexedDB or the server.
 */
import { type Page } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { earlyShift } from '../../tenant-server/company/groups/groups.demo';
import { ask } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

/**
 * Runs inside the page through `page.evaluate`, so it can use browser globals but nothing else
 * from this module. The stored record wraps the configuration, which is why its `value` is
 * returned.
 */
const storedConfig = () =>
  new Promise<unknown>((resolve) => {
    const opening = indexedDB.open('kavo-keyvalue-db');
    opening.onsuccess = () => {
      const reading = opening.result
        .transaction('generalPurpose')
        .objectStore('generalPurpose')
        .get('runtimeConfig');
      // An open connection can block a later upgrade or deletion of the database, so it is closed
      // before the result is handed over.
      reading.onsuccess = () => {
        opening.result.close();
        resolve(reading.result.value);
      };
    };
  });

/** Counts the page loads by the one file that each of them asks for, which may be held back for a while. */
async function countStarts(page: Page, held?: Promise<void>): Promise<() => number> {
  let starts = 0;
  await page.route('**/runtime-config.json', async (route) => {
    // Counted before the wait, so a load whose request is still held back is included.
    starts += 1;
    // Without `held` this goes on at once. After the promise has resolved, later requests are no
    // longer delayed either.
    await held;
    await route.continue();
  });
  // A function instead of a number, so that `expect.poll` can read the current count again and
  // again.
  return () => starts;
}

test('a changed configuration lets the app start with the former one and reloads it once', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  await tenant.control({ set: { runtimeConfig: { tasksEnabled: false } } });
  // A promise runs its executor immediately, so `release` is assigned before `countStarts` is even
  // called.
  let release!: () => void;
  const starts = await countStarts(page, new Promise((resolve) => (release = resolve)));

  await page.goto('/tasks');
  await expect(page.getByRole('heading', { name: 'Tasks' })).toBeVisible();
  // The new configuration is still held back here, so the visible page and the stored `true` both
  // stem from the former one.
  expect(await page.evaluate(storedConfig)).toMatchObject({ tenant: 'acme', tasksEnabled: true });

  release();
  // The first request belongs to `goto`, the second to the reload that the changed answer sets
  // off.
  await expect.poll(starts).toBe(2);
  await expect(page.getByRole('heading', { name: 'Tasks' })).toBeVisible();
  expect(await page.evaluate(storedConfig)).toMatchObject({ tenant: 'acme', tasksEnabled: false });
  // Gives a further, unwanted reload the time to show itself before the count is read again.
  await page.waitForLoadState('networkidle');
  expect(starts()).toBe(2);
});

test('a key that vanishes from the configuration holds at the next start, without a reload', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  // A `null` takes the key out of the configuration, whereas `false` in the test above changes its
  // value.
  await tenant.control({ set: { runtimeConfig: { tasksEnabled: null } } });
  const starts = await countStarts(page);
  await page.goto('/tasks');
  await expect(page.getByRole('heading', { name: 'Tasks' })).toBeVisible();
  // The heading can appear before the fresh configuration has been stored, hence the polling.
  await expect.poll(() => page.evaluate(storedConfig)).not.toHaveProperty('tasksEnabled');
  await page.waitForLoadState('networkidle');
  expect(starts()).toBe(1);
});

test.describe('a server that is down for maintenance', () => {
  for (const path of ['/assets/tenant/runtime-config.json', '/assets/theme/config.json', '/api']) {
    test(`is noticed by a request of ${path}`, async ({ page, tenant }) => {
      await signIn(page, 'ada');
      // A page of the app would notice it by itself, at any moment.
      await page.goto('/about/privacy');
      await page.evaluate(() => localStorage.removeItem('login_status'));
      await tenant.control({ fail: { path, status: 503, times: 50 } });
      // The app leaves for another page while it starts. Waiting for `commit` only keeps `goto`
      // from depending on a load that this may interrupt.
      await page.goto('/', { waitUntil: 'commit' });
      await expect(page).toHaveURL(/\/pages\/maintenance\.html$/);
    });
  }
});

test('the page for times of maintenance opens the app once the server answers', async ({ page, tenant }) => {
  // Has to come before `goto`, so that the timers of the page run on the clock which the test
  // moves.
  await page.clock.install();
  await tenant.control({ fail: { path: '/api', status: 503 } });
  await page.goto('/pages/maintenance.html');
  // Begun before the clock moves, since the response might otherwise be over before anybody waits
  // for it.
  const refusal = page.waitForResponse('**/api/**');
  await page.clock.runFor(20_000);
  expect((await refusal).status()).toBe(503);
  await expect(page.getByRole('heading', { name: 'We will be back soon' })).toBeVisible();
  // Each round lets another 20 seconds pass for the page but waits at most one real second for the
  // login, so that a round without success soon leads to the next.
  await expect(async () => {
    await page.clock.runFor(20_000);
    await expect(page.getByLabel('Username')).toBeVisible({ timeout: 1000 });
  }).toPass();
});

test('what is stopped by a maintenance is told when the app is back', async ({ page, tenant }) => {
  await signIn(page, 'ada', `/admin-dashboard/groups/${earlyShift.group_id}`);
  // Limited to `PUT`, so that reading groups still works and just the change is refused.
  await tenant.control({ fail: { method: 'PUT', path: '/api/v1/groups', status: 503 } });
  await page.getByRole('switch', { name: 'Open group' }).click();
  await page.getByRole('link', { name: 'Try again' }).click();
  const message = page.getByText('Please check whether your last change has been saved');
  await expect(message).toContainText('Groups: ');
  await message.click();
  await page.reload();
  // An empty page would satisfy `toBeHidden` at once. Waiting for the main part first makes the
  // check count for the app that has started again.
  await expect(page.getByRole('main')).toBeVisible();
  await expect(message).toBeHidden();
});

test('whoever leaves or mutes a group or renames a chat hears which of it a maintenance has stopped', async ({
  page,
}) => {
  // Carries out `wish` while `request` is refused, returns to the app and dismisses the message.
  // `change` is how the message begins: "Leave group" is expected as "Leave group: The system was
  // being maintained".
  const expectStopped = async (change: string, path: string, request: string, wish: () => Promise<void>) => {
    await page.goto(path);
    // Refuses a single request. Later ones to the same address reach the server again, which the
    // return to the app may need.
    await page.route(request, (route) => route.fulfill({ status: 503 }), { times: 1 });
    await wish();
    await page.getByRole('link', { name: 'Try again' }).click();
    const message = page.getByText(`${change}: The system was being maintained`);
    await message.click();
    await expect(message).toBeHidden();
  };
  await signIn(page, 'ben');
  await expectStopped('Leave group', '/groups', '**/leave', async () => {
    await page.getByRole('button', { name: 'Open groups' }).click();
    await page.getByRole('button', { name: 'Leave' }).first().click();
  });
  await expectStopped('Mute group', `/groups/${earlyShift.group_id}`, '**/member-settings/@me', async () => {
    await page.getByRole('button', { name: 'Group info' }).click();
    await page.getByRole('switch', { name: 'Mute group' }).click();
  });
  await expectStopped('Edit chat', `/messages/${earlyShiftChat}`, `**/chats/${earlyShiftChat}`, async () => {
    await page.getByRole('button', { name: 'Chat info' }).click();
    // Names match by substring unless `exact` is set, so "Edit" could also find buttons with
    // longer names.
    await page.getByRole('button', { name: 'Edit', exact: true }).click();
    const editor = page.getByRole('dialog', { name: 'Edit chat' });
    await editor.getByRole('textbox').fill('Very early shift');
    await editor.getByRole('button', { name: 'Save' }).click();
  });
});

test('a company of whom only the name is configured has its news, even without a cookie for that', async ({
  page,
  tenant,
}) => {
  const configuration = await page.request.get('/assets/tenant/runtime-config.json');
  // Turns every configured key into `null`; the tenant's name is put back below. `{ tenant:
  // 'acme', tasksEnabled: true }` thus becomes `{ tenant: 'acme', tasksEnabled: null }`.
  const nothing = Object.fromEntries(Object.keys(await configuration.json()).map((key) => [key, null]));
  await tenant.control({
    set: { runtimeConfig: { ...nothing, tenant: 'acme' }, cookies: { kavo_tenant: null } },
  });
  const named = page.waitForEvent('console', (line) => line.text().includes('"kavo_tenant" is missing'));
  await signIn(page, 'ada', '/newsfeed');
  await named;
  await expect(page.getByRole('heading', { name: 'News' })).toBeVisible();
  await expect(page.getByRole('article').first()).toBeVisible();
});

test('a browser whose databases never open starts the app and sends messages', async ({ page }) => {
  await page.addInitScript(() => {
    // The object returned never fires an event, neither success nor error. Code that waits for the
    // database without a limit would therefore hang instead of failing.
    IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest;
  });
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  await page.getByRole('combobox', { name: 'Write something' }).pressSequentially('Here I am');
  await page.keyboard.press('Enter');
  // Asks the server, since a message that is merely displayed would not prove that it was sent.
  await expect
    .poll(() => ask(page, `/api/v1/chats/${earlyShiftChat}/messages?count=1`))
    .toMatchObject({ messages: expect.arrayContaining([expect.objectContaining({ body: 'Here I am' })]) });
});

test('icons whose file did not come are there a little later', async ({ page }) => {
  let isGone = true;
  // The handler reads `isGone` at each request, so changing the variable later is enough to let
  // the file through.
  await page.route('**/icons.svg', (route) => (isGone ? route.fulfill({ status: 502 }) : route.fallback()));
  await signIn(page, 'ada', '/newsfeed');
  // A `use` element has no width as long as the drawing it refers to cannot be found.
  const width = () =>
    page
      .getByRole('link', { name: 'Groups' })
      .locator('use')
      .evaluate((use: SVGUseElement) => use.getBBox().width);
  expect(await width()).toBe(0);
  isGone = false;
  await expect.poll(width).toBeGreaterThan(0);
});

test('without any configuration the page says so and offers another try', async ({ page, tenant }) => {
  // Who may skip the pages before the login leaves for it without a configuration.
  await tenant.control(
    { set: { cookies: { kavo_skipLandingPage: 'false' } } },
    { fail: { path: '/assets/tenant/runtime-config.json', status: 500 } },
  );
  const named = page.waitForEvent('console', (line) => line.text().includes('runtime-config.json, nor'));
  await page.goto('/');
  await named;
  await expect(page.getByRole('alert')).toBeVisible();
  // The button starts another attempt, which now gets its configuration and reaches the pages
  // before the login.
  await page.getByRole('alert').getByRole('button').click();
  await expect(page.getByRole('heading', { name: 'Install the app now!' })).toBeVisible();
});

// The second answer arrives with status 200, so the failure cannot be told from the status alone.
for (const [what, answer] of [
  ['is gone', { status: 404 }],
  ['comes as a page', { contentType: 'text/html', body: '<p>Sign in</p>' }],
] as const) {
  test(`a start page whose code ${what} fetches the current one, and says so when that does, too`, async ({
    page,
  }) => {
    await signIn(page, 'ada', '/newsfeed');
    let isGone = true;
    await page.route('**/app-*.js', (route) => (isGone ? route.fulfill(answer) : route.fallback()));
    // The first load needs working code to sign in. This one meets the broken answer, also when it
    // fetches the code anew.
    await page.reload();
    await expect(page.getByRole('alert')).toContainText('Something went wrong');
    isGone = false;
    await page.getByRole('alert').getByRole('button').click();
    await expect(page.getByRole('heading', { name: 'News' })).toBeVisible();
  });
}

test('missing code reloads the page once for each version of the app', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  // Imitates a failed import. The braces keep the promise from being returned, so it is rejected
  // unhandled in the page and `evaluate` itself does not fail.
  const report = () =>
    page.evaluate(() => {
      void Promise.reject(new TypeError('Failed to fetch dynamically imported module: /chunk-OLD.js'));
    });
  const loaded = page.waitForEvent('load');
  await report();
  await loaded;
  await expect(page.getByRole('heading', { name: 'News' })).toBeVisible();

  const reported = page.waitForEvent('console', (message) => message.text().includes('chunk-OLD.js'));
  // The same failure again in the same version: now a message appears and the news stays, instead
  // of another reload.
  await report();
  await reported;
  await expect(page.getByText('This page could not be loaded.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'News' })).toBeVisible();
});

test('an app that runs is not covered because code for later is gone', async ({ page }) => {
  await page.route('**/chunk-*.js', async (route) => {
    const file = await route.fetch();
    // The pattern matches every chunk, so the one to withhold is recognised by its content. The
    // others are passed on as fetched.
    const isForLater = (await file.text()).includes('as defineCustomElements');
    await (isForLater ? route.abort() : route.fulfill({ response: file }));
  });
  const missed = page.waitForEvent('console', (message) =>
    message.text().includes('Failed to fetch dynamically'),
  );
  await signIn(page, 'ada');
  await missed;
  await page.getByRole('link', { name: 'Groups' }).click();
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  // Checked after the missing chunk was reported and a further page has opened, so an alert had
  // its chance to appear.
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('the dark theme is switched by its keys and stays', async ({ page }) => {
  await signIn(page, 'ada');
  const root = page.locator('html');
  for (const key of 'ArrowUp ArrowUp ArrowDown ArrowDown ArrowLeft ArrowRight ArrowLeft ArrowRight b a'.split(
    ' ',
  )) {
    await page.keyboard.press(key);
  }
  await expect(root).toHaveClass(/dark-theme/);
  await page.reload();
  // Shows that the app has started again before the class is checked.
  await expect(page.getByRole('img', { name: 'Ada Byron' })).toBeVisible();
  await expect(root).toHaveClass(/dark-theme/);
});
