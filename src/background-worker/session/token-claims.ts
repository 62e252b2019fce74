export type TokenClaims = {
  /** Seconds since 1970. */
  exp: number;
  iat?: number;
  user_id?: string;
  name?: string;
};

export function readTokenClaims(token: string): TokenClaims {
  const claims = token.split('.')[1];
  if (!claims || claims.length % 4 === 1) {
    throw new Error('Invalid token');
  }
  const characters = atob(claims.replaceAll('-', '+').replaceAll('_', '/'));
  const bytes = Uint8Array.from(characters, (character) => character.charCodeAt(0));
  return JSON.parse(new TextDecoder().decode(bytes)) as TokenClaims;
}
