import { tokenFor } from '../fake-browser';
import { readTokenClaims } from './token-claims';

describe('readTokenClaims', () => {
  it.each(['Zoë', 'Ünal ÿÿÿ', '李雷', '🙂🙂?>'])('reads the name %s', (name) => {
    expect(readTokenClaims(tokenFor(0, { name })).name).toBe(name);
  });

  it.each(['', 'head', `head.${'a'.repeat(21)}.signature`])('refuses "%s"', (token) => {
    expect(() => readTokenClaims(token)).toThrow('Invalid token');
  });
});
