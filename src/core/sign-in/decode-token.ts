/** The claims of a token. Its signature is not verified: tokens come straight from the identity server. */
export function decodeToken<Claims>(token: string): Claims {
  const payload = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
  if (payload.length % 4 === 1) {
    throw new Error('Decode Token failed: Token is malformed');
  }
  const bytes = Uint8Array.from(atob(payload.padEnd(Math.ceil(payload.length / 4) * 4, '=')), (character) =>
    character.charCodeAt(0),
  );
  return JSON.parse(new TextDecoder().decode(bytes)) as Claims;
}
