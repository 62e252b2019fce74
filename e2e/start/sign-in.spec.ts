import { type Page } from '@playwright/test';
import { ada } from '../../tenant-server/company/users/users.demo';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, signInHere, signOut, test } from '../support/tenant';

const LOGOUT = '/auth/realms/acme/protocol/openid-connect/logout';

test('a signed-out visitor signs in and comes back to the address that was asked for', async ({
  page,
  tenant,
}) => {
  await page.goto('/groups?x=1');
  await expect(page.getByLabel('Username')).toBeVisible();
  const login = new URL(page.url());
  expect(login.pathname).toBe('/auth/realms/acme/protocol/openid-connect/auth');
  expect(login.search).toMatch(
    new RegExp(
      `^\\?client_id=frontend&redirect_uri=${encodeURIComponent(`${tenant.url}/groups?x=1`).replaceAll('.', '\\.')}` +
        '&state=[\\da-f-]{36}&response_mode=fragment&response_type=code&scope=openid%20offline_access$',
    ),
  );

  await signIn(page, 'ada', '/groups?x=1');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  await expect(page.getByRole('img', { name: 'Ada Byron' })).toBeVisible();
  expect(page.url()).toBe(`${tenant.url}/groups?x=1`);
});

test('every area opens, and an unknown address leads to the news', async ({ page }) => {
  await signIn(page, 'ada', '/nowhere/at/all');
  await expect(page).toHaveURL(/\/newsfeed$/);
  for (const [path, heading] of Object.entries({
    home: 'Menu',
    newsfeed: 'News',
    activities: 'Activities',
    groups: 'Groups',
    messages: 'Chats',
    tasks: 'Tasks',
    // It is called by its month.
    calendar: /\d{4}/,
    bookmarks: 'Saved',
  })) {
    await page.goto(`/${path}`);
    await expect(page.getByRole('heading', { name: heading })).toBeVisible();
    await expectAccessible(page);
  }
});

/** What a signed-out browser still knows of the sign-in, in either storage. */
const storedTokens = (page: Page) =>
  page.evaluate(async () => {
    const database = await new Promise<IDBDatabase>((resolve) => {
      const request = indexedDB.open('kavo-keyvalue-db');
      request.onsuccess = () => resolve(request.result);
    });
    const keys = await new Promise<IDBValidKey[]>((resolve) => {
      const request = database.transaction('generalPurpose').objectStore('generalPurpose').getAllKeys();
      request.onsuccess = () => resolve(request.result);
    });
    return [...Object.keys(localStorage), ...keys].filter((key) => /token/.test(String(key)));
  });

test('signing out reaches every tab, also where the identity server takes its time', async ({
  page,
  context,
  tenant,
}) => {
  await signIn(page, 'ada');
  const other = await context.newPage();
  await other.goto('/groups');
  await expect(other.getByRole('heading', { name: 'Groups' })).toBeVisible();

  await tenant.control({ fail: { path: LOGOUT, delay: 1500 } });
  await signOut(page);
  await expect(page.getByRole('alert')).toContainText('Signing out');
  // A tab that starts meanwhile is let in by the identity server once more.
  await other.reload();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(other.getByLabel('Username')).toBeVisible();

  await page.goto('/status');
  expect(await storedTokens(page)).toEqual([]);
});

test('a tab with slow storage that is let in during a sign-out does not outlast it', async ({
  page,
  context,
  tenant,
}) => {
  await signIn(page, 'ada');
  const other = await context.newPage();
  await other.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    IDBFactory.prototype.open = function (...database) {
      const request = open.apply(this, database);
      Object.defineProperty(request, 'onsuccess', {
        set: (listener: (event: Event) => void) =>
          request.addEventListener('success', (event) => setTimeout(() => listener(event), 3000)),
      });
      return request;
    };
  });
  await tenant.control({ fail: { path: LOGOUT, delay: 1500 } });
  await signOut(page);
  await expect(page.getByRole('alert')).toContainText('Signing out');
  await other.goto('/groups');
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(other.getByLabel('Username')).toBeVisible();
});

for (const [whose, user, name] of [
  ['the same person’s', 'ada', 'Ada Byron'],
  ['somebody else’s', 'ben', 'Ben Okafor'],
] as const) {
  test(`${whose} later sign-in in another tab holds for both, and so does its end`, async ({
    page,
    context,
  }) => {
    const other = await context.newPage();
    await other.goto('/groups');
    await signIn(page, 'ada');
    await signInHere(other, user);
    await expect(other.getByRole('img', { name })).toBeVisible();
    await expect(page.getByRole('img', { name })).toBeVisible();

    await signOut(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    await expect(other.getByLabel('Username')).toBeVisible();
  });
}

test('a session that has been ended elsewhere does not keep anybody from signing out', async ({ page }) => {
  await signIn(page, 'ada');
  const refreshToken = await page.evaluate(
    () => JSON.parse(localStorage.getItem('refresh_token')!) as string,
  );
  await page.request.post(LOGOUT, { form: { refresh_token: refreshToken } });
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a clock that is set right after a sign-out keeps nobody from signing in', async ({ page, context }) => {
  await page.clock.install({ time: Date.now() + 3_600_000 });
  await signIn(page, 'ada');
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
  await signIn(await context.newPage(), 'ada');
});

test('without a network the app waits for one before it goes to the login', async ({ page }) => {
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }));
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('You are offline');
  await expectAccessible(page);
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a sign-out that fails says so, until it succeeds', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  await tenant.control({ fail: { path: LOGOUT, status: 500 } });
  await signOut(page);
  await expect(page.getByRole('alert')).toContainText('You are still signed in');
  await page.keyboard.press('Shift+Tab');
  await expect(page.locator('kavo-root :focus')).toHaveCount(0);
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
});

for (const [clock, minutes] of [
  ['an hour behind', -60],
  ['eleven minutes ahead', 11],
] as const) {
  test(`a clock that is ${clock} changes nothing`, async ({ page, tenant }) => {
    await tenant.control({ set: { tokenSeconds: 304 } });
    await page.clock.install({ time: Date.now() + minutes * 60_000 });
    let renewals = 0;
    page.on('request', (request) => {
      renewals += Number(request.postData()?.includes('grant_type=refresh_token') ?? false);
    });
    await signIn(page, 'ada', '/groups');
    await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
    expect(renewals).toBe(0);
    await page.clock.runFor('00:10');
    await expect.poll(() => renewals).toBeGreaterThan(0);
  });
}

test('a deleted user whom the identity server lets in is told so', async ({ page }) => {
  await page.route('**/api/v2/users/@me/**', (route) =>
    route.fulfill({ status: 401, body: `User ${ada.user_id} is deleted` }),
  );
  // The session at the identity server outlives the sign-out, as with other ways to sign in.
  await page.route('**/openid-connect/logout', (route) => route.fulfill({ status: 204 }));
  await signIn(page, 'ada').catch(() => undefined);
  await expect(page.getByRole('alert')).toContainText('This account has been deleted');
});

test('a login error without any state does not go round for ever', async ({ page, tenant }) => {
  await page.route('**/openid-connect/auth?*', (route) =>
    route.fulfill({ status: 302, headers: { location: `${tenant.url}/#error=access_denied` } }),
  );
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('You could not be signed in');
});

test('an address may have a state of its own', async ({ page }) => {
  for (let visit = 0; visit < 3; visit++) {
    await page.goto('/groups?a=1&state=2');
    await expect(page.getByLabel('Username')).toBeVisible();
  }
});

test('a browser that forbids the page to keep anything is told what to change', async ({ page }) => {
  await page.addInitScript(() =>
    Object.defineProperty(window, 'localStorage', {
      get: () => {
        throw new DOMException('Denied', 'SecurityError');
      },
    }),
  );
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('needs cookies and site data');
});

test('a renewal that is refused leads to the login, and then to a page that says so', async ({
  page,
  tenant,
}) => {
  await tenant.control({ set: { tokenSeconds: 299 } });
  let logouts = 0;
  await page.route('**/openid-connect/logout', (route) => {
    logouts++;
    return route.fulfill({ status: 204 });
  });
  await page.route('**/openid-connect/token', (route) =>
    route.request().postData()?.includes('grant_type=refresh_token')
      ? route.fulfill({ status: 400, json: { error: 'invalid_grant' } })
      : route.fallback(),
  );
  await signIn(page, 'ada').catch(() => undefined);
  await expect(page.getByRole('alert')).toContainText('You could not be signed in');
  expect(logouts).toBe(1);
});

test('a slow renewal is waited for by the other tabs', async ({ page, context, tenant }) => {
  await tenant.control({ set: { tokenSeconds: 360 } });
  const other = await context.newPage();
  const tabs = [page, other];
  let renewals = 0;
  context.on('request', (request) => {
    renewals += Number(request.postData()?.includes('grant_type=refresh_token') ?? false);
  });
  await page.clock.install();
  await other.clock.install();
  await signIn(page, 'ada', '/groups');
  await other.goto('/groups');
  await expect(other.getByRole('heading', { name: 'Groups' })).toBeVisible();

  await tenant.control({
    set: { tokenSeconds: 900 },
    fail: { path: '/auth/realms/acme/protocol/openid-connect/token', delay: 8000, isDone: true },
  });
  for (const tab of tabs) {
    // Who may pass the tab that holds the others up does so at once.
    await tab.evaluate(() => (AbortSignal.timeout = () => AbortSignal.abort()));
    // Each has a clock of its own here. The second one is ahead: new tokens that come from the future are renewed, too.
    await tab.clock.runFor(tab === page ? '01:05' : '01:20');
  }
  await expect.poll(() => renewals).toBe(1);
  for (const tab of tabs) {
    await tab.getByRole('link', { name: 'Chats' }).click();
    await expect(tab.getByRole('heading', { name: 'Chats' })).toBeVisible();
  }
  expect(renewals).toBe(1);
});

test('a request waits for its token as long as the identity server is out of reach', async ({
  page,
  tenant,
}) => {
  await tenant.control({ set: { tokenSeconds: 299 } });
  await page.clock.install();
  let isOutOfReach = true;
  await page.route('**/openid-connect/token', (route) =>
    isOutOfReach && route.request().postData()?.includes('grant_type=refresh_token')
      ? route.fulfill({ status: 502 })
      : route.fallback(),
  );
  await signIn(page, 'ada');
  await page.clock.runFor('05:00');

  const sent = page.waitForRequest('**/users/@me/logged-in');
  isOutOfReach = false;
  await page.clock.runFor('00:10');
  await sent;
});

test('a login that brings no tokens ends at a page that offers another try', async ({ page }) => {
  await page.route('**/openid-connect/token', (route) => route.fulfill({ status: 500 }));
  await page.goto('/');
  await page.getByLabel('Username').fill('ada');
  await page.getByLabel('Password').fill('demo');
  await page.getByRole('button').click();
  await expect(page.getByRole('alert')).toBeVisible();

  await page.unroute('**/openid-connect/token');
  await page.getByRole('alert').getByRole('button').click();
  await expect(page.getByRole('img', { name: 'Ada Byron' })).toBeVisible();
});

test("another application's broken cookie changes nothing", async ({ page, context, tenant }) => {
  await context.addCookies([{ name: 'a', value: '%E0%A4%A', url: tenant.url }]);
  await signIn(page, 'ada');
  await expect(page.getByRole('img', { name: 'Ada Byron' })).toBeVisible();
});

test('error reports name the user, but nothing that addresses carry or that was clicked', async ({
  page,
  tenant,
}) => {
  let reports = '';
  await page.route('**/api/1/envelope/**', (route) => {
    reports += route.request().postData() ?? '';
    return route.fulfill({ json: {} });
  });
  const cookies = {
    kavo_sentry_enabled: 'true',
    kavo_sentry_dsn: tenant.url.replace('//', '//key@') + '/1',
    kavo_sentry_tracing_rate: '1',
  };
  await tenant.control({ set: { cookies } });
  await signIn(page, 'ada', '/groups?x=secret');
  await page.getByRole('button', { name: 'Open groups' }).click();
  await page.evaluate(async () => {
    void Promise.reject(new Error('Lost in /groups?x=secret'));
    await fetch('/status?x=secret');
  });

  await expect.poll(() => reports).toMatch(/"value":"Lost in \/groups".*"username":"ada"/);
  // The account of the page load comes when its last request is over, which may take half a minute, or when one leaves.
  await page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true });
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await expect.poll(() => reports).toContain('"value":"pageload"');
  expect(reports).not.toMatch(/secret|code=|state=|ui\.click/);
});
