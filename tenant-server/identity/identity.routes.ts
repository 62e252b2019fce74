/*
 * Answers the sign-in protocol and the account pages by translating requests into calls on the
 * tenant's identity and accounts. A browser gets the login form or, with an open session, goes
 * straight back to the client with a code in the fragment. The client then trades that code, and
 * later its refresh tokens, at the token route. Both login routes check the query before anything
 * else, since the way back is taken from it.
 */
import { type Answer, redirect, Refusal } from '../http/answer';
import { escapeText, page } from '../http/page';
import { type TenantRequest } from '../http/request';
import { routes } from '../http/routes';

const SESSION_COOKIE = 'identity_session';

/** What the client asks for besides `redirect_uri` and `state`. */
const expected = {
  client_id: 'frontend',
  response_mode: 'fragment',
  response_type: 'code',
  scope: 'openid offline_access',
};

export const identityRoutes = routes({
  'GET /auth/realms/acme/protocol/openid-connect/auth': (request) => {
    refuseMistakes(request);
    const session = request.cookies[SESSION_COOKIE] ?? '';
    // The cookie may outlive its session, for example after a sign-out, so the session is looked
    // up rather than the cookie believed. Without a cookie the empty string matches no session, as
    // their ids are random UUIDs.
    return request.tenant.identity.isOpen(session) ? backToClient(request, session) : loginPage();
  },

  'POST /auth/realms/acme/protocol/openid-connect/auth': (request) => {
    refuseMistakes(request);
    const { username = '', password = '' } = request.body<Record<string, string>>();
    const session = request.tenant.identity.signIn(username, password);
    return session ? backToClient(request, session) : loginPage(username);
  },

  'POST /auth/realms/acme/protocol/openid-connect/token': ({ body, tenant: { identity } }) => {
    const form = body<Record<string, string>>();
    switch (form['grant_type']) {
      // The redirect address has to be the very string that the code was created for; a missing
      // field becomes an empty string and fits no stored code.
      case 'authorization_code':
        return identity.redeemCode(form['code'] ?? '', form['redirect_uri'] ?? '');
      case 'refresh_token':
        return identity.refresh(form['refresh_token'] ?? '');
      default:
        throw new Refusal(400, { error: 'unsupported_grant_type' });
    }
  },

  'POST /auth/realms/acme/protocol/openid-connect/logout': ({ body, tenant: { identity } }) =>
    identity.signOut(body<{ refresh_token?: string }>().refresh_token ?? ''),

  'GET /auth/realms/acme/account': ({ actor, tenant }) => tenant.accounts.record(actor),
  'POST /auth/realms/acme/account': ({ actor, body, tenant }) => tenant.accounts.changeRecord(actor, body()),
  'POST /auth/realms/acme/account/credentials/password': ({ actor, body, tenant }) =>
    tenant.accounts.changePassword(actor, body()),
});

/** Above all, a code never goes to another site. */
function refuseMistakes({ query, origin }: TenantRequest): void {
  const redirectUri = query.get('redirect_uri') ?? '';
  // The check with canParse comes first because the constructor throws on an unreadable address.
  // Comparing whole origins also refuses another port or scheme, and "javascript:" addresses,
  // whose origin is the string "null".
  const isOwn = URL.canParse(redirectUri) && new URL(redirectUri).origin === origin;
  const wrong = Object.entries(expected).find(([name, value]) => query.get(name) !== value)?.[0];
  if (wrong || !isOwn) {
    // A wrong fixed parameter is named before a wrong address when both are wrong.
    throw new Refusal(400, `Invalid parameter: ${wrong ?? 'redirect_uri'}`);
  }
}

function backToClient({ query, tenant: { identity } }: TenantRequest, session: string): Answer {
  const redirectUri = query.get('redirect_uri') ?? '';
  const answer = new URLSearchParams({
    state: query.get('state') ?? '',
    code: identity.createCode(session, redirectUri),
  });
  // The fragment stays in the browser and isn't sent with the next request. The cookie is limited
  // to paths under /auth/, hidden from scripts, and lasts until the browser drops its session
  // cookies.
  return redirect(`${redirectUri}#${answer}`, [
    `${SESSION_COOKIE}=${session}; Path=/auth/; HttpOnly; SameSite=Lax`,
  ]);
}

function loginPage(refusedName?: string): Answer {
  // Compares with undefined so that an empty name that was sent still shows the alert. The form
  // has no action and so posts to the current address, which carries the query along for the
  // second check.
  const isRefused = refusedName !== undefined;
  return page(
    'Sign in to Acme',
    `<form method="post">
        ${isRefused ? '<p role="alert">Wrong username or password.</p>' : ''}
        <label>
          Username
          <input name="username" value="${escapeText(refusedName ?? '')}" autocomplete="username" autocapitalize="none" spellcheck="false" required ${isRefused ? '' : 'autofocus'} />
        </label>
        <label>
          Password
          <input name="password" type="password" autocomplete="current-password" required ${isRefused ? 'autofocus' : ''} />
        </label>
        <button>Sign in</button>
      </form>`,
  );
}
