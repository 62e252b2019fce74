/*
 * Checks the control address of a running server: queued faults that replace real answers, and
 * settings that last until a reset. Commands go in through sendCommands, and plain requests then
 * show their effect.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startTenantServer } from '../tenant-server';
import { sendCommands } from './send-commands';

describe('control', () => {
  let url: string;
  let close: () => Promise<void>;

  beforeAll(async () => ({ url, close } = await startTenantServer({ control: true })));
  afterAll(() => close());

  const get = async (path: string) => {
    const answer = await fetch(url + path);
    return [answer.status, await answer.text()];
  };

  it('fails as many requests as told, then answers again', async () => {
    // Faults are tried in this order, and a path matches by its beginning. '/sta' thus takes the
    // first two requests; the POST fault never fits a GET, so the third gets 400.
    await sendCommands(
      url,
      { fail: { path: '/sta', status: 502, body: 'Bad gateway', times: 2 } },
      { fail: { method: 'POST', path: '/status', status: 500 } },
      { fail: { path: '/status', status: 400, body: { error: 'invalid_grant' }, delay: 1 } },
      { fail: { path: '/status', status: 0, isDone: true } },
    );
    expect(await get('/status')).toEqual([502, 'Bad gateway']);
    expect(await get('/status')).toEqual([502, 'Bad gateway']);
    expect(await get('/status')).toEqual([400, '{"error":"invalid_grant"}']);
    // Status 0 cuts the connection, so fetch itself rejects.
    await expect(get('/status')).rejects.toThrow();
    expect(await get('/status')).toEqual([200, '{"app":"kavo"}']);
  });

  it('changes the settings until the reset', async () => {
    const configuration = async () =>
      JSON.parse(String((await get('/assets/tenant/runtime-config.json'))[1]));
    const before = await configuration();

    await sendCommands(url, { set: { runtimeConfig: { tasksEnabled: false, chatEnabled: null } } });
    // A setting of null is expected to vanish from the served configuration, not to appear as
    // null.
    const { chatEnabled, ...others } = before;
    expect(chatEnabled).toBe(true);
    expect(await configuration()).toEqual({ ...others, tasksEnabled: false });

    await sendCommands(url, { reset: true });
    expect(await configuration()).toEqual(before);
  });
});
