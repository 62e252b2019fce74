import { FakeBrowser, ORIGIN, tokenFor } from '../fake-browser';
import { getAccessToken } from './access-token';
import { findSharedValue, replaceSharedValue } from './shared-records';

describe('getAccessToken', () => {
  const server = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
  let browser: FakeBrowser;

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'] });
    browser = new FakeBrowser(server.mockReset());
  });
  afterEach(() => vi.useRealTimers());

  const signIn = (token: string): Promise<void> =>
    browser.store({
      token,
      refresh_token: 'refresh',
      config: { clientId: 'web', redirectUri: `${ORIGIN}/?a=b&c` },
      tenant: 'north%20sea',
    });

  it.each([
    [301, 0],
    [300, 0],
    [299, 1],
  ])('with %i seconds left renews the token %i times', async (seconds, renewals) => {
    const token = tokenFor(seconds);
    await signIn(token);
    server.mockResolvedValue(Response.json({ access_token: 'renewed', refresh_token: 'other' }));

    const expected = renewals ? 'renewed' : token;
    expect(await getAccessToken()).toBe(expected);
    expect(server).toHaveBeenCalledTimes(renewals);
    expect(await findSharedValue('token')).toBe(expected);
    expect(await findSharedValue('refresh_token')).toBe(renewals ? 'other' : 'refresh');
  });

  it('asks the realm of the tenant with a form that keeps every character', async () => {
    await signIn(tokenFor(0));
    server.mockResolvedValue(Response.json({ access_token: 'renewed' }));
    await getAccessToken();

    const [url, request] = server.mock.calls[0]!;
    expect(url).toBe(`${ORIGIN}/auth/realms/north sea/protocol/openid-connect/token`);
    expect([...new URLSearchParams(request.body as string)]).toEqual([
      ['grant_type', 'refresh_token'],
      ['refresh_token', 'refresh'],
      ['client_id', 'web'],
      ['redirect_uri', `${ORIGIN}/?a=b&c`],
      ['json', 'true'],
    ]);
  });

  it.each([
    ['refuses', () => Response.json({ error: 'invalid_grant' }, { status: 400 })],
    ['answers without a token', () => Response.json({})],
  ])('keeps the stored token when the identity server %s', async (_case, answer) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const token = tokenFor(10);
    await signIn(token);
    server.mockImplementation(() => Promise.resolve(answer()));

    expect(await getAccessToken()).toBe(token);
    expect(await findSharedValue('token')).toBe(token);
  });

  it('fails after a sign-out, and brings nothing back', async () => {
    await expect(getAccessToken()).rejects.toThrow('Could not get item from indexed db for key "token"');
    expect(await browser.indexedDB.databases()).toEqual([]);

    await browser.store({});
    await replaceSharedValue('token', 'late');
    expect(await findSharedValue('token')).toBeUndefined();
  });
});
