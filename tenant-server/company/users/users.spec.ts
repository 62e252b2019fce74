/*
 * Checks people, profiles and absences, mostly over HTTP against one running server that all these
 * tests share. What one test changes therefore stays for the next, including the clock that the
 * absence test moves forward. The test of real-time updates builds a company of its own instead,
 * so that it can record each message and its receiver.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { type RealTimeUpdate } from '../../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { sendCommands } from '../../control/send-commands';
import { signIn } from '../../identity/sign-in.fixture';
import { startTenantServer } from '../../tenant-server';
import { Company } from '../company';
import { demoFiles } from '../files/files.demo';
import { ada, ben, carla, demoUsers, formerCook } from './users.demo';

describe('users', () => {
  let url: string;
  let close: () => Promise<void>;
  const tokens: Record<string, string> = {};

  // The control option is needed for sendCommands, which posts to the server's control address.
  // Ada and Ben sign in here; a test that needs somebody else adds a token under that name.
  beforeAll(async () => {
    ({ url, close } = await startTenantServer({ control: true }));
    for (const name of ['ada', 'ben']) {
      tokens[name] = (await signIn(url, name)).access_token;
    }
  });
  afterAll(() => close());

  // A string goes out exactly as given, which lets a test send broken JSON; anything else is
  // serialised, and undefined sends no body. An empty answer is not parsed, because JSON.parse
  // throws on an empty text.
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
    // Date.now() is the real time and does not follow the forward command, so both ends are worked
    // out before the company's clock is moved.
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
    // The absence runs from hour 1 to hour 3. This step leads to about hour 2, where it is shown;
    // the second one leads to hour 4, where it is over.
    await sendCommands(url, { forward: 2 * hour });
    expect(await shown()).toEqual(absence);
    expect((await ask('ada', 'GET @me/absences')).body).toEqual([{ ...absence, id }]);

    expect((await ask('ben', `DELETE @me/absences/${id}`)).status).toBe(403);
    // The times are sent again because a change writes the whole absence and is refused without a
    // valid end.
    expect((await ask('ada', `PUT @me/absences/${id}`, { ...absence, description: 'Ill' })).status).toBe(204);
    expect(await shown()).toMatchObject({ description: 'Ill' });
    await sendCommands(url, { forward: 2 * hour });
    expect(await shown()).toBeNull();
  });

  it('pages through everybody once, and finds people by their words', async () => {
    const find = async (query: string) => (await ask('ben', `GET short-profiles?${query}`)).body;
    const found: string[] = [];
    // The first request has no cursor; each later one passes on the cursor of the page before,
    // until has_more is false.
    for (let after = '', isMore = true; isMore;) {
      const { users, cursor } = await find(`count=20&orderBy=FIRSTNAME${after}`);
      found.push(...users.map(({ user_id: id }: UserDTO) => id));
      after = `&after=${encodeURIComponent(cursor.after)}`;
      isMore = cursor.has_more;
    }
    const present = demoUsers.filter(({ deleted }) => !deleted).map(({ user_id: id }) => id);
    // Both lists are sorted, so the order of the pages is not checked, but a person who is missing
    // or comes twice makes them differ.
    expect(found.toSorted()).toEqual(present.toSorted());

    const namesOf = async (query: string) =>
      (await find(`count=9&${query}`)).users.map(({ first_name: name }: UserDTO) => name);
    expect(await namesOf('searchStrings=vega&searchStrings=luc')).toEqual(['Lucía']);
    expect(await namesOf('searchStrings=соко')).toEqual(['Мария']);
    expect(await namesOf('searchStrings=auditor')).toEqual(['Auditor']);
    // The same search finds the auditor without the restriction, so it is the restriction to chats
    // that leaves this person out.
    expect(await namesOf('searchStrings=auditor&restriction=CHAT')).toEqual([]);
  });

  it('tells everybody of a new name and of a return', () => {
    const told: [userId: string, update: RealTimeUpdate][] = [];
    const company = new Company((...message) => told.push(message));
    company.users.changeAccount(company.users.get(ada.user_id), { first_name: 'Augusta' });
    // One message for each person present, Ada herself included.
    expect(told).toHaveLength(company.users.present().length);
    expect(told.find(([userId]) => userId === ben.user_id)?.[1]).toMatchObject({
      type: 'UserDTO',
      action: 'UPDATE',
      entity: { user_id: ada.user_id, first_name: 'Augusta' },
    });

    const away = company.users.present().filter(({ current_absence: absence }) => absence);
    // With exactly one person away, the last user update after the jump can be matched to that
    // person's return.
    expect(away).toHaveLength(1);
    // This forward takes milliseconds, while the control command of the same name takes seconds.
    company.clock.forward(6 * 24 * 60 * 60 * 1000);
    const latest = told.findLast(([, { type }]) => type === 'UserDTO');
    expect(latest?.[1].entity).toMatchObject({ user_id: away[0]?.user_id, current_absence: null });
    company.close();
  });

  it('replaces the whole profile, and lets only administrators change that of others', async () => {
    const profile = { job_title: 'Cook', profile_picture: demoFiles.party };
    expect((await ask('ben', 'PUT @me/profile', profile)).body).toEqual(profile);
    expect((await ask('ada', `GET ${ben.user_id}/profile`)).body).toEqual(profile);
    expect((await ask('ben', `PUT ${ada.user_id}/profile`, profile)).status).toBe(403);
    // Leaving out the picture removes it: Ben's profile holds only the new job title afterwards.
    expect((await ask('ada', `PUT ${ben.user_id}/profile`, { job_title: 'Baker' })).status).toBe(200);
    expect((await ask('ben', 'GET @me')).body.user_profile).toEqual({ job_title: 'Baker' });
  });

  it('lets in whoever was taken on, by the e-mail address', async () => {
    // The capital letter matters: the address is kept as written on the user, while the sign-in
    // name is stored in lower case.
    const noor = { first_name: 'Noor', last_name: 'Ali', email: 'Noor@acme.example' };
    // ask puts /api/v2/users/ in front, and fetch resolves the two dots, so the request reaches
    // /api/v2/users.
    expect((await ask('ada', 'POST ../users', noor)).status).toBe(200);
    tokens['noor'] = (await signIn(url, 'noor@acme.example')).access_token;
    expect((await ask('noor', 'GET @me')).body).toMatchObject(noor);
  });

  it('names those who changed since they were last heard of', async () => {
    const changes = Object.fromEntries(
      [ada, carla, formerCook].map((user) => [
        user.user_id,
        Math.floor(Date.parse(user.last_modified) / 1000),
      ]),
    );
    // Only Ada changes after the times were noted. Carla is asked about too and must appear in
    // neither list, while the former cook is named as deleted.
    await ask('ada', 'PUT @me/profile', { department: 'Board' });
    const { users, deleted_user_ids: deleted } = (await ask('ben', 'POST short-profiles', changes)).body;
    expect(users).toMatchObject([{ user_id: ada.user_id, user_profile: { department: 'Board' } }]);
    expect(deleted).toEqual([formerCook.user_id]);
  });

  it.each([
    ['GET nobody', undefined, 404],
    [`GET ${formerCook.user_id}`, undefined, 410],
    ['PUT @me/profile', '{ "profile_picture": "never sent" }', 400],
    ['POST ../users', '{ "first_name": "Eve" }', 403],
    ['GET short-profiles', undefined, 400],
    ['POST @me/absences', '{ broken', 400],
    ['POST @me/absences', undefined, 400],
  ])('refuses %s with the body %s', async (request, body, status) => {
    // Ben is no administrator, so his attempt to take somebody on ends with 403, although the body
    // is incomplete as well.
    expect((await ask('ben', request, body)).status).toBe(status);
  });
});
