import { cpSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { earlyShiftChat } from '../tenant-server/demo-company/notification-contents';
import { clickNotification, Pushes, shownNotifications } from './pushes';
import { expect, signIn, test } from './tenant';

test.use({ serviceWorkers: 'allow', permissions: ['notifications'] });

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
});

test('an administrator keeps the page, and the chat gets a window of its own', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  const pushes = await Pushes.to(page);
  await page.goto('/admin-dashboard');
  await expect(page.getByRole('heading')).toBeVisible();
  await pushes.deliver(message('message-1'));
  await expect.poll(() => shownNotifications(page)).toHaveLength(1);
  expect(await clickNotification(pushes.worker, earlyShiftChat)).toEqual([
    `${tenant.url}/messages/${earlyShiftChat}`,
  ]);
  await expect(page).toHaveURL(/\/admin-dashboard$/);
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
  const failed = pushes.worker.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const { error } = console;
        console.error = (...words: unknown[]) => {
          error(...words);
          resolve();
        };
      }),
  );
  await pushes.deliver(message('message-1'));
  await failed;
  expect(await shownNotifications(page)).toEqual([]);
  expect(await page.evaluate(() => indexedDB.databases())).not.toContainEqual(
    expect.objectContaining({ name: 'kavo-keyvalue-db' }),
  );
});

test('the app starts from its stored files, and a new build is taken over', async ({
  page,
  tenant,
}, testInfo) => {
  // While a test watches it, a worker that was busy at the wrong moment is never replaced.
  await tenant.control({ set: { runtimeConfig: { tracingEnabled: false } } });
  await signIn(page, 'ada', '/groups');
  await page.evaluate(async () => {
    const { active } = await navigator.serviceWorker.ready;
    if (active?.state !== 'activated') {
      await new Promise((resolve) => active?.addEventListener('statechange', resolve));
    }
  });

  const fromServer: string[] = [];
  page.on('response', (response) => {
    if (!response.fromServiceWorker()) {
      fromServer.push(new URL(response.url()).pathname);
    }
  });
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  expect(fromServer.filter((path) => /\.js$|\.css$|^\/groups$/.test(path))).toEqual([]);
  expect(fromServer.some((path) => path.startsWith('/auth/'))).toBe(true);
  await page.goto('/about/privacy');
  expect(fromServer).toContain('/about/privacy');

  const built = process.env['CLIENT_FOLDER'] ?? 'dist/client/browser';
  const next = testInfo.outputPath('next-build');
  cpSync(built, next, { recursive: true });
  const startPage = join(next, 'index.html');
  writeFileSync(startPage, readFileSync(startPage, 'utf8').replace('<title>Kavo', '<title>Kavo 2'));
  const worker = join(next, 'service-worker.js');
  const revision = /url:"index\.html",revision:"(\w+)"/.exec(readFileSync(worker, 'utf8'))?.[1] ?? '';
  expect(revision).not.toBe('');
  writeFileSync(worker, readFileSync(worker, 'utf8').replace(revision, 'f'.repeat(32)));
  await tenant.control({ site: next });

  await page.goto('/groups');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  await page.waitForLoadState('networkidle');
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    const replaced = new Promise((resolve) =>
      navigator.serviceWorker.addEventListener('controllerchange', resolve, { once: true }),
    );
    await registration.update();
    await replaced;
  });
  fromServer.length = 0;
  await page.goto('/groups');
  await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
  expect(await page.title()).toBe('Kavo 2');
  expect(fromServer.filter((path) => path.endsWith('.js'))).toEqual([]);
});
