import { reportError } from '../error-reporting/error-reporting';

/** What an earlier sign-in component left behind. */
const LEGACY_KEYS = [
  'access_token',
  'expires_at',
  'id_token_expires_at',
  'nonce',
  'requested_route',
  'access_token_stored_at',
  'id_token_stored_at',
  'id_token_claimed_at',
  'session_state',
  'granted_scopes',
];

export function cleanLocalStorageFromLib(): boolean {
  try {
    if (localStorage.getItem('access_token') !== null) {
      LEGACY_KEYS.forEach((key) => localStorage.removeItem(key));
    }
    return true;
  } catch (error) {
    reportError(`[keycloak.adapter.service | cleanLocalStorageFromLib] ${String(error)}`);
    return false;
  }
}
