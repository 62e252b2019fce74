/**
 * Plays the browser and the client for tests: it builds the login address, posts the form without
 * following the redirect, and trades the code from the fragment for tokens.
 */
const identityPath = '/auth/realms/acme/protocol/openid-connect';

type Tokens = { access_token: string; refresh_token: string; id_token: string };

export function loginAddress(url: string, redirectUri: string): string {
  // The fixed values must equal those that the login route expects, or it answers 400.
  const query = new URLSearchParams({
    client_id: 'frontend',
    redirect_uri: redirectUri,
    state: 'some-state',
    response_mode: 'fragment',
    response_type: 'code',
    scope: 'openid offline_access',
  });
  return `${url}${identityPath}/auth?${query}`;
}

export function post(
  url: string,
  action: 'token' | 'logout',
  form: Record<string, string>,
): Promise<Response> {
  return fetch(`${url}${identityPath}/${action}`, { method: 'POST', body: new URLSearchParams(form) });
}

/** What a browser and the client do together, from the login form to the tokens. */
export async function signIn(url: string, username: string, password = 'demo'): Promise<Tokens> {
  // The same string goes into the login and the token request, because a code is bound to its
  // address.
  const redirectUri = `${url}/groups?x=1`;
  const answer = await fetch(loginAddress(url, redirectUri), {
    method: 'POST',
    body: new URLSearchParams({ username, password }),
    redirect: 'manual',
  });
  // From "#state=some-state&code=abc" this takes "abc", relying on the code being last. A refused
  // sign-in has no location, so the URL constructor throws here.
  const code = new URL(answer.headers.get('location') ?? '').hash.split('code=')[1] ?? '';
  const tokens = await post(url, 'token', {
    grant_type: 'authorization_code',
    code,
    redirect_uri: redirectUri,
  });
  return (await tokens.json()) as Tokens;
}
