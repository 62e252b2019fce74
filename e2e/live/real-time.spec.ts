import { ada } from '../../tenant-server/company/users/users.demo';
import { actionsOf, recordActions } from '../support/store-actions';
import { expect, signIn, test } from '../support/tenant';

const opened = '[RealTime] Socket Opened';
const closed = '[RealTime] Socket Closed';

test.beforeEach(({ page }) => recordActions(page));

test('the live connection names its user and carries his access token', async ({ page }) => {
  const connecting = new Promise<string>((resolve) =>
    page.on('websocket', (socket) =>
      socket.on('framesent', ({ payload }) => {
        const text = payload.toString();
        if (text.startsWith('CONNECT')) {
          resolve(text);
        }
      }),
    ),
  );
  await signIn(page, 'ada');
  const { jwt, name } = JSON.parse((await connecting).slice('CONNECT '.length)) as Record<string, string>;
  expect(name).toBe(`User[${ada.user_id}] update stream`);
  expect(jwt).toBe(await page.evaluate(() => JSON.parse(localStorage.getItem('token') ?? '')));
  await expect.poll(() => actionsOf(page, '[RealTime]')).toHaveLength(1);
});

test('a lost connection is restored, at first soon and then less and less often', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(1);
  // Each wait has a random part, so that not everybody comes back at once.
  await page.evaluate(() => (Math.random = () => 0));

  const failures: number[] = [];
  page.on('console', (message) => {
    if (message.text().startsWith('[Real Time] no connection')) {
      failures.push(message.timestamp());
    }
  });
  const loseConnection = async (...waits: number[]) => {
    failures.length = 0;
    await tenant.control({ live: 'refuse' }, { live: 'drop' });
    await expect.poll(() => failures.length).toBeGreaterThan(waits.length);
    waits.forEach((wait, failure) => {
      const waited = (failures[failure + 1] ?? 0) - (failures[failure] ?? 0);
      expect(waited).toBeGreaterThanOrEqual(wait - 20);
      // A busy machine takes its time, but not that of a wrong wait.
      expect(waited).toBeLessThan(wait + 2000);
    });
  };

  await loseConnection(300, 390, 507, 659, 857);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([opened, closed]);
  await tenant.control({ live: 'accept' });
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(2);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([opened, closed, opened]);

  // The next loss is a new one.
  await loseConnection(300);
  await tenant.control({ live: 'accept' });
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(3);

  // From none does everybody come back at once.
  await page.evaluate(() => (Math.random = () => 0.999));
  const lostAt = Date.now();
  await loseConnection();
  expect((failures[0] ?? 0) - lostAt).toBeGreaterThan(1900);
});

test('a server that hangs up before its greeting is asked again, and what was loaded meanwhile is known to be old', async ({
  page,
}) => {
  let attempts = 0;
  await page.routeWebSocket('/api/update', (socket) => {
    attempts += 1;
    if (attempts === 1) {
      void socket.close();
    } else {
      socket.connectToServer();
    }
  });
  await signIn(page, 'ada');
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(1);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([closed, opened]);
  expect(attempts).toBe(2);
});

test('a server that falls silent is given up, before its greeting and later', async ({ page }) => {
  const connections: { isSilent: boolean }[] = [];
  await page.routeWebSocket('/api/update', (socket) => {
    const connection = { isSilent: connections.length === 0 };
    connections.push(connection);
    socket.connectToServer().onMessage((message) => {
      if (!connection.isSilent) {
        socket.send(message);
      }
    });
    // Nor does it agree to the end of the connection.
    socket.onClose(() => undefined);
  });
  await page.clock.install();
  await signIn(page, 'ada');
  await expect.poll(() => connections).toHaveLength(1);
  await page.clock.runFor(22_000);
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(1);

  connections.forEach((connection) => (connection.isSilent = true));
  await page.clock.runFor(70_000);
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(2);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([
    closed,
    opened,
    closed,
    opened,
  ]);

  // Whoever comes back to the page, or to a network, need not wait for so long.
  connections.forEach((connection) => (connection.isSilent = true));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await page.clock.runFor(14_000);
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(3);
});

test('broken messages cost only themselves', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(1);
  const to = ada.user_id;
  const unreadable = { publish: { to, raw: '{ "type": ' } };
  const unmappable = { publish: { to, raw: '{ "type": "PostDTO", "action": "UPDATE", "entity": null }' } };
  const good = { type: 'ActivitiesUnreadDTO', action: 'UPDATE', entity: { unread: true } } as const;
  await tenant.control(...Array(6).fill([unreadable, unmappable]).flat(), { publish: { to, update: good } });
  await expect
    .poll(() => actionsOf(page, '[Real Time]'))
    .toEqual([expect.objectContaining({ type: '[Real Time] Activities Unread', unread: true })]);
});
