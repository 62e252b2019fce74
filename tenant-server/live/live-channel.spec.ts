/*
 * Runs a real tenant server with its control route switched on and talks to it through the NATS
 * client over a WebSocket. Commands sent to that route cause the messages and the cuts, which the
 * tests then watch for on the client's side. Both tests share one server and one token for ben, so
 * a test that makes the server refuse connections has to make it accept them again.
 */
import { jwtAuthenticator, type NatsConnection, wsconnect } from '@nats-io/nats-core';
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { ada, ben } from '../company/users/users.demo';
import { sendCommands } from '../control/send-commands';
import { signIn } from '../identity/sign-in.fixture';
import { startTenantServer } from '../tenant-server';

describe('live channel', () => {
  let url: string;
  let close: () => Promise<void>;
  let token: string;

  beforeAll(async () => {
    ({ url, close } = await startTenantServer({ control: true }));
    ({ access_token: token } = await signIn(url, 'ben'));
  });
  // The vitest configuration takes stubbed globals back for each test, so a stub set once in
  // beforeAll would not last.
  beforeEach(() => vi.stubGlobal('WebSocket', WebSocket));
  afterAll(() => close());

  const connect = (jwt: string): Promise<NatsConnection> =>
    wsconnect({
      servers: `${url.replace('http', 'ws')}/api/update`,
      authenticator: jwtAuthenticator(jwt),
      reconnect: false,
    });

  it('tells a person what changed for them, until the connection is cut', async () => {
    const connection = await connect(token);
    // The loop below ends by itself after two messages. Had the one for ada come through, it would
    // be among them and fail the comparison.
    const messages = connection.subscribe(`acme.user.${ben.user_id}.update`, { max: 2 });
    // Waits for the server's PONG. Commands are read in order, so by then the subscription stands;
    // a message published earlier would be lost.
    await connection.flush();

    const update = { type: 'UserDTO', action: 'UPDATE', entity: { ...ben, first_name: 'Zoë' } } as const;
    await sendCommands(
      url,
      { publish: { to: ada.user_id, raw: 'not for Ben' } },
      { publish: { to: ben.user_id, raw: '{ broken' } },
      { publish: { to: ben.user_id, update } },
    );
    const received: string[] = [];
    for await (const message of messages) {
      received.push(message.string());
    }
    expect(received).toEqual(['{ broken', JSON.stringify(update)]);

    await sendCommands(url, { live: 'drop' }, { live: 'refuse' });
    await connection.closed();
    await expect(connect(token)).rejects.toThrow();
    await sendCommands(url, { live: 'accept' });
    await (await connect(token)).close();
  });

  it('refuses a bad token and a foreign subject', async () => {
    await expect(connect('no.good.token')).rejects.toThrow('Authorization Violation');

    const connection = await connect(token);
    const refusal = new Promise((resolve) =>
      connection.subscribe(`acme.user.${ada.user_id}.update`, { callback: resolve }),
    );
    expect(String(await refusal)).toContain('Permissions Violation');
    await connection.close();
  });
});
