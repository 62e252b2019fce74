import { type Settings } from '../tenant';

/** Sent only to a browser that lacks them: a choice made there stays. */
const choices = { kavo_dark_mode_enabled: 'false', kavo_skipLandingPage: 'true' };

const YEAR = 365 * 24 * 60 * 60;

/** They go out with every answer: by them the client learns who it serves. */
export function siteCookies({ appVersion, apiVersion, cookies }: Settings, received = ''): string[] {
  const all: Record<string, string | null> = {
    kavo_tenant: 'acme',
    kavo_theme: 'acme',
    kavo_client_id: 'acme',
    kavo_sentry_enabled: 'false',
    kavo_server_app_version: appVersion,
    kavo_server_api_version: apiVersion,
    ...choices,
    ...cookies,
  };
  return Object.entries(all)
    .filter(([name]) => !(name in choices && received.includes(`${name}=`)))
    .map(([name, value]) =>
      value === null
        ? `${name}=; Path=/; Max-Age=0`
        : `${name}=${encodeURIComponent(value)}; Path=/; Max-Age=${YEAR}; SameSite=Lax`,
    );
}
