import { isTokenDue, LONGEST_RENEWAL, SharedKey, oneTabAtATime } from '@kavo/platform/worker-contract';
import { fetchWithRetry } from '../fetch-with-retry';
import { findSharedValue, readSharedValue, replaceSharedValue } from './shared-records';
import { readTokenClaims, type TokenClaims } from './token-claims';

type SignInConfig = { clientId?: string; redirectUri: string };

/** What is known of whoever is signed in; absent when nobody is. */
export async function findUser(): Promise<TokenClaims | undefined> {
  const token = await findSharedValue<string>(SharedKey.accessToken);
  return token ? readTokenClaims(token) : undefined;
}

/** The signed-in user's access token, which the worker cannot ask a page for: there may be none. */
export async function getAccessToken(): Promise<string> {
  const { token, isDue } = await readToken();
  // A page may be renewing it, and a refresh token may be good for one time only.
  return isDue ? oneTabAtATime(renewIfDue) : token;
}

async function renewIfDue(): Promise<string> {
  const { token, isDue } = await readToken();
  return isDue ? ((await renewToken()) ?? token) : token;
}

async function readToken(): Promise<{ token: string; isDue: boolean }> {
  const token = await readSharedValue<string>(SharedKey.accessToken);
  const arrival = await findSharedValue<number>(SharedKey.tokenArrival);
  return { token, isDue: isTokenDue(readTokenClaims(token), arrival) };
}

/** Gives nothing when the identity server refuses; the stored token then stays. */
async function renewToken(): Promise<string | undefined> {
  const { clientId, redirectUri } = await readSharedValue<SignInConfig>(SharedKey.signInConfig);
  const realm = await readSharedValue<string>(SharedKey.tenant);
  if (!clientId) {
    throw new Error('Error reading realm or clientId from storage');
  }
  const form = new URLSearchParams({
    grant_type: 'refresh_token',
    refresh_token: await readSharedValue<string>(SharedKey.refreshToken),
    client_id: clientId,
    redirect_uri: redirectUri,
    json: 'true',
  });
  const response = await fetchWithRetry(
    `${self.location.origin}/auth/realms/${decodeURIComponent(realm)}/protocol/openid-connect/token`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' },
      body: form.toString(),
      signal: AbortSignal.timeout(LONGEST_RENEWAL),
    },
    { attempts: 5, pause: 750 },
  );
  if (!response.ok) {
    console.warn('[SW] The token was not renewed: status', response.status);
    return undefined;
  }
  const { access_token: renewed, refresh_token: next } = (await response.json()) as Partial<
    Record<'access_token' | 'refresh_token', string>
  >;
  if (renewed) {
    if (next) {
      await replaceSharedValue(SharedKey.refreshToken, next);
    }
    await replaceSharedValue(SharedKey.accessToken, renewed);
    await replaceSharedValue(SharedKey.tokenArrival, Date.now());
  }
  return renewed;
}
