import { type Tokens } from './held-tokens';

/** What the identity server answers to a code and to a refresh token. */
export interface TokenAnswer {
  access_token?: string;
  refresh_token?: string;
  id_token?: string;
}

export const toTokens = (answer: TokenAnswer): Tokens => ({
  token: answer.access_token,
  refreshToken: answer.refresh_token,
  idToken: answer.id_token,
});
