import { ada } from '../tenant-server/demo-company/people';
import { actionsOf, recordActions } from './store-actions';
import { expect, signIn, test } from './tenant';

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
  test.setTimeout(60_000);
  await signIn(page, 'ada');
  await expect.poll(() => actionsOf(page, opened)).toHaveLength(1);

  const attempts: number[] = [];
  page.on('websocket', () => attempts.push(Date.now()));
  const loseConnection = async (...waits: number[]) => {
    attempts.length = 0;
    await tenant.control({ live: 'refuse' }, { live: 'drop' });
    await expect.poll(() => attempts.length, { timeout: 20_000 }).toBeGreaterThan(waits.length);
    waits.forEach((wait, attempt) => {
      const waited = (attempts[attempt + 1] ?? 0) - (attempts[attempt] ?? 0);
      expect(waited).toBeGreaterThanOrEqual(wait - 20);
      expect(waited).toBeLessThan(wait + 250);
    });
  };

  await loseConnection(300, 390, 507, 659, 857);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([opened, closed]);
  await tenant.control({ live: 'accept' });
  await expect.poll(() => actionsOf(page, opened), { timeout: 10_000 }).toHaveLength(2);
  expect((await actionsOf(page, '[RealTime]')).map(({ type }) => type)).toEqual([opened, closed, opened]);

  // The next loss is a new one.
  await loseConnection(300);
});

test('a server that hangs up before its greeting is asked again', async ({ page }) => {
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
  expect(attempts).toBe(2);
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
