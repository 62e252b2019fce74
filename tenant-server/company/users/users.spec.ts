import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { sendCommands } from '../../control/send-commands';
import { signIn } from '../../identity/sign-in.fixture';
import { startTenantServer } from '../../tenant-server';
import { ada, ben } from './users.demo';

describe('users', () => {
  let url: string;
  let close: () => Promise<void>;
  const tokens: Record<string, string> = {};

  beforeAll(async () => {
    ({ url, close } = await startTenantServer({ control: true }));
    for (const name of ['ada', 'ben']) {
      tokens[name] = (await signIn(url, name)).access_token;
    }
  });
  afterAll(() => close());

  const ask = async (name: string, request: string, body?: unknown) => {
    const [method, path] = request.split(' ');
    const answer = await fetch(`${url}/api/v2/users/${path}`, {
      method,
      headers: { authorization: `Bearer ${tokens[name]}`, 'content-type': 'application/json' },
      body: typeof body === 'string' ? body : JSON.stringify(body),
    });
    const text = await answer.text();
    return { status: answer.status, body: text ? JSON.parse(text) : undefined };
  };

  it('shows an absence to everybody from its start to its end', async () => {
    const hour = 3600;
    const inHours = (hours: number) => new Date(Date.now() + hours * hour * 1000).toISOString();
    const absence = {
      start_date_time: inHours(1),
      end_date_time: inHours(3),
      description: 'At the dentist',
      mentions: [],
    };
    const shown = async () => (await ask('ben', `GET ${ada.user_id}`)).body.current_absence ?? null;

    const { id } = (await ask('ada', 'POST @me/absences', absence)).body;
    expect(await shown()).toBeNull();
    await sendCommands(url, { forward: 2 * hour });
    expect(await shown()).toEqual(absence);
    expect((await ask('ada', 'GET @me/absences')).body).toEqual([{ ...absence, id }]);

    expect((await ask('ben', `DELETE @me/absences/${id}`)).status).toBe(403);
    expect((await ask('ada', `PUT @me/absences/${id}`, { ...absence, description: 'Ill' })).status).toBe(204);
    expect(await shown()).toMatchObject({ description: 'Ill' });
    await sendCommands(url, { forward: 2 * hour });
    expect(await shown()).toBeNull();
  });

  it('names those who changed since they were last heard of', async () => {
    const changes = Object.fromEntries(
      [ada, ben].map((user) => [user.user_id, Math.floor(Date.parse(ben.last_modified) / 1000)]),
    );
    await ask('ada', 'PUT @me/profile', { department: 'Board' });
    const { users, deleted_user_ids: deleted } = (await ask('ben', 'POST short-profiles', changes)).body;
    expect(users).toMatchObject([{ user_id: ada.user_id, user_profile: { department: 'Board' } }]);
    expect(deleted).toEqual([]);
  });

  it.each([
    ['GET nobody', undefined, 404],
    ['GET short-profiles', undefined, 400],
    ['POST @me/absences', '{ broken', 400],
    ['POST @me/absences', undefined, 400],
  ])('refuses %s with the body %s', async (request, body, status) => {
    expect((await ask('ben', request, body)).status).toBe(status);
  });
});
