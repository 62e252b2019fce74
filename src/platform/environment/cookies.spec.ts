import { environmentCookies, readCookie, readEnvironmentCookies } from './cookies';

describe('the server’s cookies', () => {
  const receive = (text: string) => vi.spyOn(document, 'cookie', 'get').mockReturnValue(text);

  it.each([
    ['a value that holds what separates names from values', 'kavo_theme=YWI=c==', 'YWI=c=='],
    ['the last of the exact name', 'kavo_theme=one;  kavo_theme=two; kavo_theme_2=x', 'two'],
    ['an encoded value', 'kavo_theme=blue%3B%20gr%C3%BCn', 'blue; grün'],
    ['a value that only looks encoded', 'kavo_theme=100%', '100%'],
    ['a value behind the broken one of another application', 'a=%E0%A4%A; kavo_theme=blue', 'blue'],
    ['nothing where there is none', 'my_kavo_theme=x', ''],
  ])('are read as %s', (_, text, theme) => {
    receive(text);
    expect(readCookie('theme')).toBe(theme);
  });

  it('turn error reports off and name no tenant where an application on another host sets them too', () => {
    receive('kavo_tenant=acme; kavo_sentry_enabled=true; kavo_sentry_dsn=ours');
    readEnvironmentCookies();
    expect([environmentCookies.cookieTenant, environmentCookies.sentryEnabled]).toEqual(['acme', true]);

    receive('kavo_tenant=acme; kavo_sentry_enabled=true; kavo_sentry_dsn=ours; kavo_sentry_dsn=theirs');
    readEnvironmentCookies();
    expect(environmentCookies.sentryEnabled).toBe(false);

    receive('kavo_tenant=acme; kavo_tenant=other');
    readEnvironmentCookies('configured');
    expect(environmentCookies.cookieTenant).toBe('configured');
    readEnvironmentCookies();
    expect(environmentCookies.cookieTenant).toBe('configured');
  });

  it('can be read again for everybody who uses them', () => {
    receive('kavo_sentry_enabled=True; kavo_sentry_tracing_rate=0.25; kavo_client_id=');
    readEnvironmentCookies();
    const { sentryEnabled, sentryTracingRate, cookieClientId, skipLandingPage } = environmentCookies;
    expect([sentryEnabled, sentryTracingRate, cookieClientId, skipLandingPage]).toEqual([
      false,
      0.25,
      null,
      false,
    ]);

    receive('kavo_sentry_enabled=true; kavo_sentry_tracing_rate=often');
    localStorage.setItem('refresh_token', '"x"');
    readEnvironmentCookies();
    localStorage.removeItem('refresh_token');
    expect([
      environmentCookies.sentryEnabled,
      environmentCookies.sentryTracingRate,
      environmentCookies.skipLandingPage,
    ]).toEqual([true, 0, true]);
  });
});
