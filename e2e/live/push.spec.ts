import { execFileSync } from 'node:child_process';
import { cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Page } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { ada } from '../../tenant-server/company/users/users.demo';
import { startTenantServer } from '../../tenant-server/tenant-server';
import { clickNotification, Pushes, shownNotifications, withNotifications } from '../support/pushes';
import { openSecondBrowser, write } from '../support/company';
import { expect, signIn, signInHere, test } from '../support/tenant';

test.use({ ...withNotifications, serviceWorkers: 'allow', permissions: ['notifications'] });

const message = (contentId: string) => ({
  contentType: 'message',
  contentId,
  eventId: contentId,
  chatId: earlyShiftChat,
  channelId: earlyShiftChat,
});
const task = { contentType: 'task', contentId: 'task-1', eventId: 'task-1' };

test('pushes of one chat become one notification that counts', async ({ page }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  await pushes.deliver(message('message-1'));
  await expect
    .poll(() => shownNotifications(page))
    .toEqual([{ title: 'Ben Okafor @ Early shift', body: 'Gate 4 is closed today', tag: earlyShiftChat }]);
  await pushes.deliver(message('message-2'));
  await expect
    .poll(() => shownNotifications(page))
    .toEqual([
      {
        title: expect.stringMatching(/^2 .*Early shift$/),
        body: 'Deniz Öztürk: Gate 2 then?',
        tag: earlyShiftChat,
      },
    ]);
});

test('a click brings an open page to the chat and leaves other notifications alone', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const pushes = await Pushes.to(page);
  await pushes.deliver(message('message-1'));
  await pushes.deliver(task);
  await expect.poll(() => shownNotifications(page)).toHaveLength(2);

  expect(await clickNotification(pushes.worker, 'task-1')).toEqual(['focus']);
  await expect(page).toHaveURL(/\/tasks\/actor\/task-1$/);
  expect(await shownNotifications(page)).toEqual([expect.objectContaining({ tag: earlyShiftChat })]);

  expect(await clickNotification(pushes.worker, earlyShiftChat)).toEqual(['focus']);
  await expect(page).toHaveURL(`/messages/${earlyShiftChat}`);
  expect(await shownNotifications(page)).toEqual([]);

  // The chat is in view now.
  await pushes.deliver(message('message-2'));
  await pushes.deliver(task);
  await expect.poll(() => shownNotifications(page)).toEqual([expect.objectContaining({ tag: 'task-1' })]);
});

test('the notification of a chat goes once that is read, here or on another device', async ({
  browser,
  page,
  tenant,
}) => {
  await page.clock.install();
  await signIn(page, 'ada', '/newsfeed');
  const pushes = await Pushes.to(page);
  await pushes.deliver(message('message-1'));
  await pushes.deliver(message('message-2'));
  await pushes.deliver(task);
  await expect.poll(() => shownNotifications(page)).toHaveLength(2);
  await page.getByRole('link', { name: 'Chats' }).click();
  await page.getByRole('link', { name: 'Early shift' }).click();
  await expect.poll(() => shownNotifications(page)).toEqual([expect.objectContaining({ tag: 'task-1' })]);

  await page.getByRole('link', { name: 'News' }).click();
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  await write(ben, earlyShiftChat, 'Snow!');
  await expect(page).toHaveTitle('(3) Acme');
  await pushes.deliver(message('message-1'));
  await expect
    .poll(() => shownNotifications(page))
    .toContainEqual(expect.objectContaining({ title: 'Ben Okafor @ Early shift' }));
  const phone = await openSecondBrowser(browser, tenant);
  await signIn(phone, 'ada', `/messages/${earlyShiftChat}`);
  // The browser itself takes away what is older than half a minute.
  await pushes.deliver(task);
  await expect.poll(() => shownNotifications(page)).toEqual([expect.objectContaining({ tag: 'task-1' })]);

  // A push may come later than the live channel.
  await pushes.deliver(message('message-1'));
  await expect.poll(() => shownNotifications(page)).toHaveLength(2);
  await page.clock.runFor(11_000);
  await expect.poll(() => shownNotifications(page)).toEqual([expect.objectContaining({ tag: 'task-1' })]);
});

test('an administrator keeps the page, and the chat gets a window of its own', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  // Without loading the page anew: the browser goes on telling the worker the former address.
  await page.evaluate(() => {
    history.pushState(null, '', '/admin-dashboard');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  await pushes.deliver(message('message-1'));
  await expect.poll(() => shownNotifications(page)).toHaveLength(1);
  expect(await clickNotification(pushes.worker, earlyShiftChat)).toEqual([
    `${tenant.url}/messages/${earlyShiftChat}`,
  ]);
  await expect(page).toHaveURL(/\/admin-dashboard/);
});

test('a click that meets a page still starting is not lost', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const pushes = await Pushes.to(page);
  await pushes.deliver(message('message-1'));
  await expect.poll(() => shownNotifications(page)).toHaveLength(1);

  // The login's answer keeps the page waiting while the click comes.
  let answer: () => void = () => undefined;
  const clicked = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/openid-connect/token', async (route) => {
    await clicked;
    await route.fallback();
  });
  const redeeming = page.waitForRequest('**/openid-connect/token');
  void page.reload();
  await redeeming;
  await clickNotification(pushes.worker, earlyShiftChat);
  answer();
  await expect(page).toHaveURL(`/messages/${earlyShiftChat}`);
});

test('without the stored sign-in a push shows nothing and makes no database', async ({ page }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  // A page of the server, so that nothing of the app opens the database again.
  await page.goto('/about/privacy');
  await page.evaluate(
    () =>
      new Promise((resolve, reject) => {
        const deleting = indexedDB.deleteDatabase('kavo-keyvalue-db');
        deleting.onsuccess = resolve;
        deleting.onerror = reject;
      }),
  );
  const failed = pushes.worker.waitForEvent('console', (line) => line.type() === 'error');
  await pushes.deliver(message('message-1'));
  await failed;
  expect(await shownNotifications(page)).toEqual([]);
  expect(await page.evaluate(() => indexedDB.databases())).not.toContainEqual(
    expect.objectContaining({ name: 'kavo-keyvalue-db' }),
  );
});

const waysToLogin: Record<string, (page: Page) => Promise<unknown>> = {
  'a new start': (page) => page.goto('/'),
  'a reload past every cache': async (page) => {
    const session = await page.context().newCDPSession(page);
    await session.send('Page.reload', { ignoreCache: true });
  },
};

for (const [way, leadToLogin] of Object.entries(waysToLogin)) {
  test(`${way} leads to a login on another host: until somebody is signed in, pushes show no content`, async ({
    page,
    context,
    tenant,
  }) => {
    await signIn(page, 'ada');
    const serverPage = await context.newPage();
    await serverPage.goto('/about/privacy');
    const pushes = await Pushes.to(serverPage);
    // As after a browser that was closed without signing out.
    await context.clearCookies({ name: 'identity_session' });
    await leadToLogin(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    await page.goto(`${tenant.url.replace('127.0.0.1', 'localhost')}/about/privacy`);
    await pushes.deliver(message('message-1'));
    await expect.poll(() => shownNotifications(serverPage)).toMatchObject([{ body: 'New Message' }]);

    await signIn(page, 'ada', tenant.url);
    await pushes.deliver(message('message-2'));
    await expect.poll(() => shownNotifications(serverPage)).toMatchObject([{ body: 'Gate 2 then?' }]);
  });
}

test('an expired token is renewed with what the page has stored', async ({ page }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  // A page of the server, so that nothing of the app renews the token first.
  await page.goto('/about/privacy');
  await page.evaluate(
    (user_id) =>
      new Promise((resolve, reject) => {
        const opening = indexedDB.open('kavo-keyvalue-db');
        opening.onsuccess = () => {
          const writing = opening.result.transaction('generalPurpose', 'readwrite');
          const value = `head.${btoa(JSON.stringify({ exp: 1, user_id }))}.signature`;
          writing.objectStore('generalPurpose').put({ key: 'token', value });
          writing.oncomplete = resolve;
          writing.onerror = reject;
          opening.result.close();
        };
      }),
    ada.user_id,
  );
  await pushes.deliver(message('message-1'));
  await expect.poll(() => shownNotifications(page)).toMatchObject([{ title: 'Ben Okafor @ Early shift' }]);
});

test('the worker reports pushes once a page has told it to', async ({ page, context }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  const told = pushes.worker.waitForEvent('console', (line) => line.text().includes("'INIT_SW'"));
  await page.reload();
  await told;
  const reported = context.waitForEvent(
    'request',
    (request) => request.serviceWorker() !== null && request.url().endsWith('/api/tracing'),
  );
  await pushes.deliver(task);
  expect((await reported).postDataJSON()).toEqual(task);
});

test('after the first visit the app comes from its store, the API and the pages of the server do not', async ({
  page,
}) => {
  await signIn(page, 'ada', '/groups');
  await workerInCharge(page);
  const fromServer: string[] = [];
  page.on('response', (response) => {
    if (!response.fromServiceWorker()) {
      fromServer.push(new URL(response.url()).pathname);
    }
  });
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  expect(fromServer.filter((path) => /\.(js|css|woff2)$|^\/groups$/.test(path))).toEqual([]);

  await page.evaluate(() => fetch('/api/v2/users/@me'));
  await page.goto('/about/privacy');
  expect(fromServer).toEqual(expect.arrayContaining(['/api/v2/users/@me', '/about/privacy']));
});

test('what the tenant may change comes from the network, and without one as it was last', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  await workerInCharge(page);
  const configuration = () =>
    page.evaluate(async () => {
      const answer = await fetch('/assets/tenant/runtime-config.json');
      return answer.ok ? ((await answer.json()) as { tenant: string }).tenant : answer.status;
    });
  expect(await configuration()).toBe('acme');
  await tenant.control({ set: { runtimeConfig: { tenant: 'changed' } } });
  expect(await configuration()).toBe('changed');
  await tenant.control({ fail: { path: '/assets/tenant', status: 503 } });
  expect(await configuration()).toBe(503);
  await page.context().setOffline(true);
  expect(await configuration()).toBe('changed');
});

test('the stored app finds its tenant also when the browser has lost the cookies', async ({
  page,
  context,
}) => {
  await signIn(page, 'ada');
  await workerInCharge(page);
  await context.clearCookies();
  await page.goto('/groups');
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a login that cannot be reached says so and is waited for, while the device believes to be online', async ({
  page,
}) => {
  const server = await startTenantServer();
  await page.goto(server.url);
  await signInHere(page, 'ada');
  await workerInCharge(page);
  await server.close();
  await page.reload();
  await expect(page.getByRole('alert')).toContainText('You are offline.');

  const again = await startTenantServer({ port: Number(new URL(server.url).port) });
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
  await again.close();
});

test('while the identity server restarts the app says so, and goes on by itself', async ({
  page,
  tenant,
}) => {
  const reload = async () => {
    await tenant.control({ fail: { path: '/auth', status: 502 } });
    await page.reload();
    await expect(page.getByRole('alert')).toContainText('System temporarily unavailable');
    await expect(page.getByRole('main')).toBeVisible();
  };
  await signIn(page, 'ada');
  await workerInCharge(page);
  await reload();
  // The start page's own script may be refused there, as by the security policy of another build.
  await page.addInitScript(() => {
    if (location.pathname.startsWith('/auth/')) {
      Object.defineProperty(window, 'earlyStart', { set: () => undefined });
    }
  });
  await reload();
});

test('a page is under its worker again though that was to be removed as it loaded', async ({
  page,
  context,
}) => {
  await signIn(page, 'ada');
  await workerInCharge(page);
  const otherTab = await context.newPage();
  await otherTab.goto('/');
  await workerInCharge(otherTab);
  // The browser keeps it for the other tab.
  await page.evaluate(async () => (await navigator.serviceWorker.ready).unregister());
  await page.reload();
  await workerInCharge(page);
});

test('a release reaches the open tabs and the next visit, and each of them loads it once', async ({
  page,
  context,
  tenant,
}, testInfo) => {
  // Two builds are stored, one after the other.
  test.slow();
  const folder = process.env['CLIENT_FOLDER'] ?? 'dist/client/browser';
  // While a test watches it, a worker that was busy at the wrong moment is never replaced.
  await tenant.control({ set: { runtimeConfig: { tracingEnabled: false } } });
  await signIn(page, 'ada', '/newsfeed');
  await workerInCharge(page);
  const secondTab = await context.newPage();
  await secondTab.goto('/newsfeed');

  buildAnew(testInfo.outputPath('next-build'));
  await tenant.control({ site: testInfo.outputPath('next-build') }, { set: { appVersion: '2' } });
  const nextVisit = await context.newPage();
  await nextVisit.goto('/newsfeed');
  const visits = [nextVisit, page, secondTab];
  for (const visit of visits) {
    // Storing a build takes a busy machine long.
    await expect(visit.getByText('New version available')).toBeVisible({ timeout: 120_000 });
  }
  // Who stays for something that is being saved can load it later.
  await page.evaluate(() =>
    addEventListener('beforeunload', (event) => event.preventDefault(), { once: true }),
  );
  page.once('dialog', (dialog) => dialog.dismiss());
  await page.getByRole('button', { name: 'Load' }).click();
  for (const visit of visits) {
    await visit.getByRole('button', { name: 'Load' }).click();
    await expect(visit.locator('html[data-next]')).toHaveCount(1);
  }
  for (const visit of visits) {
    // The last of them has the next build stored anew, which is no news to the others.
    await workerInCharge(visit);
    await expect(visit.getByText('New version available')).toBeHidden();
  }

  // The server has moved on as well.
  await tenant.control({ site: folder }, { set: { apiVersion: '2' } });
  await page.goto('/newsfeed');
  await page.getByRole('button', { name: 'Update now' }).click();
  await expect(page.locator('html:not([data-next])').getByRole('article').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Update now' })).toBeHidden();
});

test('a new build is taken over by the second load, and an open page keeps its code', async ({
  page,
  tenant,
}, testInfo) => {
  // While a test watches it, a worker that was busy at the wrong moment is never replaced.
  await tenant.control({ set: { runtimeConfig: { tracingEnabled: false } } });
  await signIn(page, 'ada', '/groups');
  await workerInCharge(page);

  const kept = await storedFiles(page);
  const formerFiles = buildAnew(testInfo.outputPath('next-build')).filter((file) => kept.includes(file));
  await tenant.control({ site: testInfo.outputPath('next-build') });
  await page.goto('/groups');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  await expect(page.locator('html[data-next]')).toHaveCount(0);
  // The check for a new version looks past the store.
  const current = page.evaluate(async () => {
    const answer = await fetch('/index.html', { headers: { 'bypass-sw-cache': 'true' } });
    return answer.text();
  });
  expect(await current).toContain('<html data-next');

  await page.waitForLoadState('networkidle');
  const filesAfterUpdate = async () => {
    await page.evaluate(async () => (await navigator.serviceWorker.ready).update());
    return storedFiles(page);
  };
  await expect.poll(filesAfterUpdate).not.toEqual(expect.arrayContaining([formerFiles[0]]));

  // What the browser keeps by itself may be gone at any time.
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache');
  for (const file of formerFiles) {
    expect(await canLoad(page, file), file).toBe(true);
  }
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto('/groups');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  await expect(page.locator('html[data-next]')).toHaveCount(1);
  expect(asked.filter((path) => formerFiles.includes(path))).toEqual([]);
});

test('neither the login of a gateway nor the former start page is stored in the place of a new one', async ({
  page,
  tenant,
}, testInfo) => {
  await signIn(page, 'ada', '/groups');
  await workerInCharge(page);
  const folder = testInfo.outputPath('next-build');
  buildAnew(folder);
  const formerStartPage = await (await page.request.get('/index.html')).text();
  await tenant.control({ site: folder });
  for (const answer of ['Please sign in to this network', formerStartPage]) {
    writeFileSync(join(folder, 'index.html'), answer);
    const fateOfNextWorker = await page.evaluate(async () => {
      const { installing } = await (await navigator.serviceWorker.ready).update();
      while (installing && !['installed', 'activated', 'redundant'].includes(installing.state)) {
        await new Promise((resolve) => installing.addEventListener('statechange', resolve, { once: true }));
      }
      return installing?.state;
    });
    expect(fateOfNextWorker).toBe('redundant');
  }
  await page.goto('/groups');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
});

async function workerInCharge(page: Page): Promise<void> {
  await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated');
}

/** The app after a change: scripts and styles have new names. Gives the old ones, which the server then lacks. */
function buildAnew(folder: string): string[] {
  const rename = (text: string) =>
    text.replace(/(?<=-)(?=[\w-]*[A-Z\d])[\w-]{8}(?=\.(js|css))/g, (hash) => [...hash].reverse().join(''));
  const current = process.env['CLIENT_FOLDER'] ?? 'dist/client/browser';
  cpSync(current, folder, { recursive: true });
  cpSync(join(current, '../stats.json'), join(folder, '../stats.json'));
  const renamed = readdirSync(folder).filter((file) => rename(file) !== file);
  for (const file of [...renamed, 'index.html']) {
    const text = readFileSync(join(folder, file), 'utf8');
    rmSync(join(folder, file));
    writeFileSync(join(folder, rename(file)), rename(text).replace('<html', '<html data-next'));
  }
  for (const script of ['build-security-policy', 'build-worker']) {
    execFileSync('node', [`scripts/${script}.mjs`, folder], { stdio: 'pipe' });
  }
  return renamed.map((file) => `/${file}`);
}

function storedFiles(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const store = (await caches.keys()).find((name) => name.includes('precache')) ?? '';
    return (await (await caches.open(store)).keys()).map(({ url }) => new URL(url).pathname);
  });
}

/** Whether the page gets a piece of its code, which does not run, or its styles. */
function canLoad(page: Page, file: string): Promise<boolean> {
  return page.evaluate(
    (href) =>
      new Promise<boolean>((resolve) => {
        const rel = href.endsWith('.css') ? 'stylesheet' : 'modulepreload';
        const link = Object.assign(document.createElement('link'), { rel, href });
        link.onload = () => resolve(true);
        link.onerror = () => resolve(false);
        document.head.append(link);
      }),
    file,
  );
}
