/*
 * Runs the sign-in protocol and the account routes over real HTTP against one server that all
 * tests here share. State such as changed passwords therefore lasts from test to test, and the
 * tests that change an account use people whom no other test here signs in. A status of 302 means
 * that a sign-in worked, and 200 that the login form came back.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { deniz } from '../company/users/users.demo';
import { startTenantServer } from '../tenant-server';
import { loginAddress, post, signIn } from './sign-in.fixture';

describe('identity server', () => {
  let url: string;
  let close: () => Promise<void>;

  beforeAll(async () => ({ url, close } = await startTenantServer()));
  afterAll(() => close());

  // Redirects aren't followed, so that the tests can read the status, the location and the cookie
  // of the answer itself.
  const login = (redirectUri: string, options: RequestInit = {}) =>
    fetch(loginAddress(url, redirectUri), { redirect: 'manual', ...options });

  // The capital letter is deliberate: names are trimmed and put in lower case at sign-in, which is
  // why the token below says "deniz".
  const form = (password: string) => ({
    method: 'POST',
    body: new URLSearchParams({ username: 'Deniz', password }),
  });

  it('signs in with the form, hands out a code that works once, and remembers the browser until the sign-out', async () => {
    const redirectUri = `${url}/groups?x=1&y=%C3%B6`;

    const refused = await login(redirectUri, form('wrong'));
    expect(refused.status).toBe(200);
    expect(await refused.text()).toContain('Wrong username or password');

    const accepted = await login(redirectUri, form('demo'));
    const address = accepted.headers.get('location') ?? '';
    // The address must come back unchanged, with its own query and its percent-encoding, and the
    // answer only appended as a fragment.
    expect(address.startsWith(`${redirectUri}#state=some-state&code=`)).toBe(true);

    const grant = {
      grant_type: 'authorization_code',
      code: address.split('code=')[1] ?? '',
      redirect_uri: redirectUri,
    };
    const tokens = await (await post(url, 'token', grant)).json();
    const claims = JSON.parse(Buffer.from(tokens.id_token.split('.')[1], 'base64url').toString());
    expect(claims).toMatchObject({
      user_id: deniz.user_id,
      name: 'Deniz Öztürk',
      preferred_username: 'deniz',
      brokered: false,
    });

    // The first try has removed the code, so the same grant finds nothing.
    const again = await post(url, 'token', grant);
    expect([again.status, await again.json()]).toEqual([400, { error: 'invalid_grant' }]);

    const refresh = { grant_type: 'refresh_token', refresh_token: tokens.refresh_token };
    const renewed = await (await post(url, 'token', refresh)).json();
    // Renewing spent this token, so only the one in the renewed answer still works.
    expect((await post(url, 'token', refresh)).status).toBe(400);

    // The whole header value goes back as the cookie, attributes included. The server splits it at
    // the semicolons and looks up just the session, so "Path" and the others do no harm.
    const cookie = accepted.headers.getSetCookie().find((each) => each.startsWith('identity_session')) ?? '';
    expect((await login(redirectUri, { headers: { cookie } })).status).toBe(302);

    // It has to be the renewed token: the spent one no longer leads to a session.
    expect((await post(url, 'logout', { refresh_token: renewed.refresh_token })).status).toBe(204);
    // The browser still sends the same cookie, but its session is gone, so the form appears.
    expect((await login(redirectUri, { headers: { cookie } })).status).toBe(200);
    const last = { ...refresh, refresh_token: renewed.refresh_token };
    // Signing out deletes the session and not the refresh token, which now leads to a session
    // without a name and is refused.
    expect((await post(url, 'token', last)).status).toBe(400);
  });

  // These fail in three ways: another origin, an address whose origin is "null", and one that
  // can't be parsed.
  it.each(['http://elsewhere.example/', 'javascript:alert(1)', ''])(
    'never sends anybody to the foreign address "%s"',
    async (redirectUri) => {
      // The password is right, so the refusal comes from the address alone.
      expect((await login(redirectUri, form('demo'))).status).toBe(400);
    },
  );

  it('sends people back to HTTPS where a proxy speaks that for it', async () => {
    const redirectUri = `${url.replace('http:', 'https:')}/`;
    // The server itself is called over HTTP; this header makes it count its origin as HTTPS, which
    // the address must match.
    const proxied = { ...form('demo'), headers: { 'x-forwarded-proto': 'https' } };
    expect((await login(redirectUri, proxied)).headers.get('location')).toContain(redirectUri);
  });

  it('changes a password by the rules, and takes only the new one from then on', async () => {
    const { access_token: token } = await signIn(url, 'emil');
    const change = async (currentPassword: string, newPassword: string, confirmation = newPassword) => {
      const answer = await fetch(`${url}/auth/realms/acme/account/credentials/password`, {
        method: 'POST',
        headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
        body: JSON.stringify({ currentPassword, newPassword, confirmation }),
      });
      const text = await answer.text();
      // Success has an empty body, which JSON.parse would throw on.
      return text ? [answer.status, JSON.parse(text)] : answer.status;
    };
    const refusal = (errorMessage: string) => [400, { errorMessage }];

    expect(await change('wrong', 'Lyon2025')).toEqual(refusal('invalidPasswordExistingMessage'));
    expect(await change('demo', 'Lyon2025', 'Lyon2026')).toEqual(refusal('notMatchPasswordMessage'));
    // Four characters against a minimum of eight; "Lyon2025" has exactly eight and passes.
    expect(await change('demo', 'Lyon')).toEqual([
      400,
      { errorMessage: 'invalidPasswordMinLengthMessage', params: ['8'] },
    ]);
    // Long enough, but only A to Z count as upper case, so the umlauts don't help.
    expect(await change('demo', 'ÄÖlyon2025')).toEqual(refusal('invalidPasswordMinUpperCaseCharsMessage'));
    expect(await change('demo', 'Lyon2025')).toBe(204);
    // "demo" is too short as well, but the history is checked before the policy.
    expect(await change('Lyon2025', 'demo')).toEqual(refusal('invalidPasswordHistoryMessage'));

    const signInWith = async (password: string) =>
      (
        await login(`${url}/`, {
          method: 'POST',
          body: new URLSearchParams({ username: 'emil', password }),
        })
      ).status;
    expect(await signInWith('demo')).toBe(200);
    expect(await signInWith('Lyon2025')).toBe(302);
  });

  it('keeps the account as it is sent, and refuses a part of it', async () => {
    const { access_token: token } = await signIn(url, 'carla');
    const account = async (record?: object) => {
      const answer = await fetch(`${url}/auth/realms/acme/account`, {
        method: record ? 'POST' : 'GET',
        headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
        body: JSON.stringify(record),
      });
      return record ? answer.status : answer.json();
    };
    const record = await account();
    // The names are missing here, while the next record is whole and fails on the form of its
    // email.
    expect(await account({ email: 'carla@home.example' })).toBe(400);
    expect(await account({ ...record, email: 'nowhere' })).toBe(400);
    expect(await account({ ...record, email: 'carla@home.example' })).toBe(204);
    expect(await account()).toEqual({ ...record, email: 'carla@home.example' });
  });

  it('lets only holders of its own tokens use the API', async () => {
    const { access_token: token } = await signIn(url, 'ben');
    const [header, , signature] = token.split('.');
    // The original header and signature around other claims. The expiry lies far ahead, so the
    // refusal must come from the signature and not from the time.
    const forged = [header, Buffer.from('{"user_id":"x","exp":9999999999}').toString('base64url'), signature];
    const me = async (bearer?: string) =>
      (
        await fetch(`${url}/api/v2/users/@me`, {
          headers: bearer ? { authorization: `Bearer ${bearer}` } : {},
        })
      ).status;

    expect(await me(token)).toBe(200);
    expect(await me(forged.join('.'))).toBe(401);
    expect(await me()).toBe(401);
  });
});
