import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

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
  await expect(page.getByText('Ada Byron')).toBeVisible();
  expect(page.url()).toBe(`${tenant.url}/groups?x=1`);
});

test('every area opens, and an unknown address leads to the news', async ({ page }) => {
  await signIn(page, 'ada', '/nowhere/at/all');
  await expect(page).toHaveURL(/\/newsfeed$/);
  for (const link of await page.getByRole('navigation').getByRole('link').all()) {
    await link.click();
    await expect(page.getByRole('heading', { name: (await link.textContent()) ?? '' })).toBeVisible();
    await expectAccessible(page);
  }
});

test('signing out in one tab brings the other to the login too', async ({ page, context }) => {
  await signIn(page, 'ada');
  const other = await context.newPage();
  await other.goto('/groups');
  await expect(other.getByRole('heading', { name: 'Groups' })).toBeVisible();

  // While the identity server is slow to end the session, the other tab is let in once more.
  const readmitted = other.waitForResponse('**/openid-connect/token');
  await page.route('**/openid-connect/logout', async (route) => {
    await readmitted;
    await expect(other.getByRole('heading', { name: 'Groups' })).toBeVisible();
    await route.fallback();
  });
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(other.getByLabel('Username')).toBeVisible();
});

test('signing out also reaches a tab that is just being let in', async ({ page, context }) => {
  await signIn(page, 'ada');
  const other = await context.newPage();
  const signedOut = page.waitForURL('**/openid-connect/auth?*');
  await other.route(
    '**/openid-connect/token',
    async (route) => {
      const response = await route.fetch();
      await page.getByRole('button', { name: 'Logout' }).click();
      await signedOut;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  await other.goto('/groups');
  await expect(other.getByLabel('Username')).toBeVisible();
});

test('a refused renewal ends at the login with nothing left behind', async ({ page, tenant }) => {
  await tenant.control({ set: { tokenSeconds: 299 } });
  await page.route('**/openid-connect/token', (route) =>
    route.request().postData()?.includes('grant_type=refresh_token')
      ? route.fulfill({ status: 400, json: { error: 'invalid_grant' } })
      : route.fallback(),
  );
  await page.goto('/');
  await page.getByLabel('Username').fill('ada');
  await page.getByLabel('Password').fill('demo');
  await page.getByRole('button').click();
  // The first request of a signed-in page needs a longer-lived token than this one.
  await page.waitForRequest('**/openid-connect/logout');
  await expect(page.getByLabel('Username')).toBeVisible();
  const kept = await page.evaluate(() =>
    Object.keys(localStorage).filter((key) => !key.startsWith('kc-callback-')),
  );
  expect(kept).toEqual(['config']);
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
  await expect(page.getByText('Ada Byron')).toBeVisible();
});

test("another application's broken cookie changes nothing", async ({ page, context, tenant }) => {
  await context.addCookies([{ name: 'a', value: '%E0%A4%A', url: tenant.url }]);
  await signIn(page, 'ada');
  await expect(page.getByText('Ada Byron')).toBeVisible();
});

test('error reports name the user, but nothing that addresses carry', async ({ page, tenant }) => {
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
  await page.evaluate(() => {
    void fetch('/status?x=secret');
    void Promise.reject(new Error('Lost in /groups?x=secret'));
  });

  await expect.poll(() => reports).toMatch(/"value":"Lost in \/groups".*"username":"ada"/);
  // The account of the page load comes some seconds later.
  await expect.poll(() => reports, { timeout: 15_000 }).toContain('"value":"pageload"');
  expect(reports).not.toMatch(/secret|code=|state=/);
});
