import { type KeycloakConfig } from './keycloak-config';
import { type TokenAnswer } from './token-answer';

/** The page is empty until then. */
const LONGEST_ANSWER = 30_000;

/** Trades the code of a login for tokens. */
export async function redeemCode(
  tokenUrl: string,
  { clientId, redirectUri }: Pick<KeycloakConfig, 'clientId' | 'redirectUri'>,
  code: string,
): Promise<TokenAnswer> {
  const answer = await fetch(tokenUrl, {
    method: 'POST',
    signal: AbortSignal.timeout(LONGEST_ANSWER),
    body: new URLSearchParams({
      grant_type: 'authorization_code',
      code,
      client_id: clientId,
      redirect_uri: redirectUri,
      json: 'true',
    }),
  });
  if (!answer.ok) {
    throw new Error(`[Keycloak Service] The login's code was refused with status ${answer.status}`);
  }
  return (await answer.json()) as TokenAnswer;
}
