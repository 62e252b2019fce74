import { HttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '../databases/key-value-store';
import { currentActor } from '../sign-in/current-actor';
import { fakeToken } from '../sign-in/fake-token.fixture';
import { KeycloakAdapterService } from '../sign-in/keycloak-adapter.service';
import { TokenStorage } from '../sign-in/token-storage';
import { provideHttp } from './provide-http';

const secondsFromNow = (seconds: number) => Math.ceil(Date.now() / 1000) + seconds;
const tokenUrl = `${location.origin}/auth/realms/tenant-placeholder/protocol/openid-connect/token`;

describe('requests with an access token', () => {
  let http: HttpClient;
  let server: HttpTestingController;
  let adapter: KeycloakAdapterService;

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    vi.spyOn(console, 'log').mockReturnValue();
    localStorage.clear();
    TestBed.configureTestingModule({ providers: [provideHttp(), provideHttpClientTesting()] });
    http = TestBed.inject(HttpClient);
    server = TestBed.inject(HttpTestingController);
    adapter = TestBed.inject(KeycloakAdapterService);
    adapter.configure({ url: `${location.origin}/auth`, clientId: 'frontend', redirectUri: '' });
  });

  afterEach(() => {
    vi.useRealTimers();
    server.verify();
  });

  function signIn(secondsLeft: number): string {
    const token = fakeToken({ exp: secondsFromNow(secondsLeft) });
    adapter.setToken({ token, refreshToken: 'renewable', idToken: fakeToken({ user_id: 'ada' }) });
    return token;
  }

  function call(times: number): { answers: unknown[]; errors: unknown[] } {
    const outcome = { answers: [] as unknown[], errors: [] as unknown[] };
    for (let call = 0; call < times; call++) {
      http.get(`/api/v1/things/${call}`).subscribe({
        next: (answer) => outcome.answers.push(answer),
        error: (error: unknown) => outcome.errors.push(error),
      });
    }
    return outcome;
  }

  /** Tabs renew in turn, so the request is not made within the call. */
  const renewal = () => vi.waitFor(() => server.expectOne(tokenUrl));
  /** The answer has been taken. */
  const sentRequests = (count: number) =>
    vi.waitFor(() => {
      const sent = server.match((request) => request.url.startsWith('/api'));
      expect(sent).toHaveLength(count);
      return sent;
    });

  it('go out at once while the token has 300 seconds left, and only to the API of this origin', () => {
    const token = signIn(300);
    call(1);
    http.get('/assets/theme/config.json').subscribe();
    http.get('https://elsewhere.example/api/things').subscribe();
    http.get('/auth/realms/apiary/account').subscribe();

    const sent = (url: string) => server.expectOne(url).request.headers.get('Authorization');
    expect(sent('/api/v1/things/0')).toBe(`Bearer ${token}`);
    expect(sent('/assets/theme/config.json')).toBeNull();
    expect(sent('https://elsewhere.example/api/things')).toBeNull();
    expect(sent('/auth/realms/apiary/account')).toBeNull();
  });

  it('share one renewal of a token that is due, 21 at the most', async () => {
    signIn(299);
    call(21);
    const renewed = fakeToken({ exp: secondsFromNow(900) });
    const request = await renewal();
    expect(request.request.body.toString()).toBe(
      'grant_type=refresh_token&refresh_token=renewable&client_id=frontend&json=true',
    );
    request.flush({
      access_token: renewed,
      refresh_token: 'renewable',
      id_token: fakeToken({ user_id: 'ada' }),
    });

    const sent = await sentRequests(21);
    expect(new Set(sent.map(({ request }) => request.headers.get('Authorization')))).toEqual(
      new Set([`Bearer ${renewed}`]),
    );
  });

  it('take nobody’s place once they are given up', async () => {
    signIn(299);
    for (let call = 0; call < 30; call++) {
      http.get('/api/v1/things').subscribe().unsubscribe();
    }
    const { errors } = call(21);
    await renewal();
    expect(errors).toEqual([]);
  });

  it('all fail when one more joins', async () => {
    signIn(299);
    const { errors } = call(22);
    expect(errors.map(String)).toEqual(
      Array(22).fill('Error: [Keycloak Service] Refresh Queue is overflowing'),
    );
    await renewal();
  });

  it('wait while the identity server is out of reach, and fail when it refuses for another reason', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    signIn(299);
    const { errors } = call(1);
    (await renewal()).flush(null, { status: 503, statusText: 'Service Unavailable' });
    (await renewal()).error(new ProgressEvent('error'));
    (await renewal()).flush(null, { status: 500, statusText: 'Server Error' });
    await vi.waitFor(() => expect(errors).toEqual(['[Keycloak Service] Keycloak Token Request failed']));

    // Nothing is stuck: the next request asks for a new token again, and learns of an answer without any.
    const next = call(1);
    (await renewal()).flush(null);
    await vi.waitFor(() => expect(next.errors).toEqual(errors));
  });

  it('take the tokens of another tab’s later sign-in, whatever becomes of their own renewal', async () => {
    const signInElsewhere = (refreshToken: string) =>
      adapter.setToken({
        token: fakeToken({ exp: secondsFromNow(299) }),
        refreshToken,
        idToken: fakeToken({}),
      });
    signIn(299);
    call(1);
    const refused = await renewal();
    signInElsewhere('second');
    refused.flush({ error: 'invalid_grant' }, { status: 400, statusText: 'Bad Request' });

    const overtaken = await renewal();
    expect(overtaken.request.body.toString()).toContain('refresh_token=second');
    signInElsewhere('third');
    overtaken.flush({ access_token: fakeToken({}), refresh_token: 'of the second' });
    await sentRequests(1);
    expect(TokenStorage.getItem('refresh_token')).toBe('third');
  });

  it('take what another tab or the background worker has renewed meanwhile', async () => {
    signIn(299);
    const renewed = fakeToken({ exp: secondsFromNow(900) });
    await keyValueStore.put('token', renewed);
    await keyValueStore.put('token_arrival', Date.now());
    await keyValueStore.put('refresh_token', 'next');
    call(1);
    const [sent] = await sentRequests(1);
    expect(sent!.request.headers.get('Authorization')).toBe(`Bearer ${renewed}`);
    expect(TokenStorage.getItem('refresh_token')).toBe('next');
  });

  it.each([
    ['/api/v1/things', 'User ada is deleted', 1],
    ['/api/v1/things', 'User ben is deleted', 0],
    ['/api/v1/things', { message: 'User ada is deleted' }, 0],
    ['/assets/theme/config.json', 'User ada is deleted', 0],
  ])('sign a user out whose account is gone: %s answers 401 with %j', async (url, body, signOuts) => {
    const signOut = vi.fn(() => new Promise(() => undefined));
    vi.stubGlobal('fetch', signOut);
    signIn(900);
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    for (const request of [http.get(url), http.get(url)]) {
      request.subscribe({ error: () => undefined });
    }
    server.match(url).forEach((sent) => sent.flush(body, { status: 401, statusText: 'Unauthorized' }));
    await vi.waitFor(() => expect(signOut).toHaveBeenCalledTimes(signOuts));
    await keyValueStore.get('any');
    expect(signOut).toHaveBeenCalledTimes(signOuts);
  });

  it('that come back while the session is being ended store no tokens', async () => {
    const endSession = vi.fn(() => new Promise(() => undefined));
    vi.stubGlobal('fetch', endSession);
    signIn(299);
    call(1);
    const request = await renewal();
    void adapter.logout();
    await vi.waitFor(() => expect(endSession).toHaveBeenCalled());
    request.flush({ access_token: fakeToken({}), refresh_token: 'new' });
    await keyValueStore.get('any');
    expect(localStorage.getItem('refresh_token')).not.toBe('"new"');
  });

  it('store their tokens also where the device was too slow to tell of the last sign-out', async () => {
    await keyValueStore.put('lastSignOut', 'long ago');
    vi.spyOn(keyValueStore, 'read').mockRejectedValueOnce(new Error('No answer'));
    signIn(299);
    call(1);
    (await renewal()).flush({ access_token: fakeToken({}), refresh_token: 'next' });
    await sentRequests(1);
    expect(TokenStorage.getItem('refresh_token')).toBe('next');
  });

  it('read what is being written without the stored answer, which the browser has locked', () => {
    signIn(900);
    const read = (id: string) => {
      http.get(`/api/v1/things/${id}`).subscribe();
      const { request } = server.expectOne({ method: 'GET' });
      return request.headers.get('cache-control');
    };
    expect(read('1')).toBeNull();
    const [first, second] = [1, 2].map(() => {
      http.put('/api/v1/things/1', {}).subscribe({ error: () => undefined });
      return server.expectOne({ method: 'PUT' });
    });
    expect([read('1'), read('2')]).toEqual(['no-cache', null]);
    first!.flush({});
    expect(read('1')).toBe('no-cache');
    second!.flush(null, { status: 400, statusText: 'Bad Request' });
    expect(read('1')).toBeNull();
  });

  it.each([
    ['desktop-browser', 'Windows NT 10.0', false],
    ['desktop-pwa', 'Windows NT 10.0', true],
    ['mobile-browser', 'Android 16; Mobile', false],
    ['mobile-pwa', 'Android 16; Mobile', true],
  ])('tell the server that they come from a %s', (platform, userAgent, isInstalled) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    vi.stubGlobal('matchMedia', () => ({ matches: isInstalled }));
    http.get('/status').subscribe();
    expect(server.expectOne('/status').request.headers.get('kavo-platform')).toBe(platform);
  });
});
