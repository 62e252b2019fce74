import { environment } from './build';
import { isStorageAllowed } from './storage-access';
// Imported here so that it runs at the start, and remembers the permission as it is then.
import './notification-permission';

export function readCookie(name: string, developmentDefault?: string): string | undefined {
  // The last is for the widest path: the server's, not that of an application below it.
  const value = decode(copiesOf(name).at(-1) ?? '');
  return value || environment.production ? value : developmentDefault;
}

function copiesOf(name: string): string[] {
  const prefix = `kavo_${name}=`;
  return document.cookie
    .split(';')
    .map((piece) => piece.trimStart())
    .filter((piece) => piece.startsWith(prefix))
    .map((piece) => piece.slice(prefix.length));
}

/** An application on a neighbouring host may set the same cookie for this one too. Which is the server's, nothing tells. */
const isDoubtful = (name: string) => new Set(copiesOf(name)).size > 1;

/** Other applications on the same host may set cookies in any form; one of them must not spoil ours. */
function decode(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

function readValues(configuredTenant?: string) {
  return {
    cookieTenant: (!isDoubtful('tenant') && readCookie('tenant', 'kavo')) || configuredTenant,
    cookieTheme: readCookie('theme', 'dev-theme'),
    cookieClientId: readCookie('client_id') || null,
    cookieDarkModeEnabled: readCookie('dark_mode_enabled') === 'true',
    sentryEnabled:
      readCookie('sentry_enabled') === 'true' && !isDoubtful('sentry_enabled') && !isDoubtful('sentry_dsn'),
    sentryDsn: readCookie('sentry_dsn'),
    sentryEnvironment: readCookie('sentry_environment'),
    sentryTracingRate: Number.parseFloat(readCookie('sentry_tracing_rate') ?? '') || 0,
    skipLandingPage:
      readCookie('skipLandingPage') === 'true' ||
      (isStorageAllowed() && localStorage.getItem('refresh_token') !== null),
  };
}

/** By cookies the server tells the client who it serves. `readEnvironmentCookies` changes these values for everybody. */
export const environmentCookies = readValues();

/** Where the tenant's cookie is missing or doubtful, its configuration names the tenant. */
export function readEnvironmentCookies(configuredTenant = environmentCookies.cookieTenant): void {
  Object.assign(environmentCookies, readValues(configuredTenant));
}

export function readServerAppVersion(): string | undefined {
  return readCookie('server_app_version', '1.0.0');
}

/** The server's interface version, written in hexadecimal; not a number when the cookie is missing. */
export function readServerApiVersion(): number {
  return Number.parseInt(readCookie('server_api_version', '1') ?? '', 16);
}

/** The versions as they were when this page was loaded; the update check compares them with fresh readings. */
export const serverApiVersion = readServerApiVersion();
export const serverAppVersion = readServerAppVersion();
