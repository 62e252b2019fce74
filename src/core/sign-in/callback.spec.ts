import { CallbackParser } from './callback-parser';
import { CallbackStorage } from './callback-storage';
import { decodeToken } from './decode-token';
import { fakeToken } from './fake-token.fixture';

const page = 'https://acme.example/groups?x=1';
const attempt = { state: 'state-1', nonce: 'nonce', redirectUri: page };

describe('the answer of the identity server', () => {
  beforeEach(() => localStorage.clear());
  afterEach(() => vi.useRealTimers());

  it('is valid once, for an attempt of this browser', () => {
    const address = `${page}#state=state-1&code=a=b`;
    expect(CallbackParser.parseCallback(address, page)?.valid).toBeUndefined();
    CallbackStorage.add(attempt);
    expect(CallbackParser.parseCallback(address, page)).toEqual({
      state: 'state-1',
      code: 'a=b',
      valid: true,
      newUrl: page,
    });
    expect(CallbackParser.parseCallback(address, page)?.valid).toBeUndefined();
  });

  it('cannot declare itself valid', () => {
    expect(CallbackParser.parseCallback(`${page}#valid=true&code=stolen`, page)?.valid).toBeUndefined();
  });

  it('comes too late after an hour, and unreadable attempts are swept away', () => {
    vi.useFakeTimers();
    CallbackStorage.add(attempt);
    localStorage.setItem('kc-callback-broken', '{');
    vi.advanceTimersByTime(3_600_001);
    expect(CallbackStorage.get('state-1')).toBeNull();
    expect(localStorage).toHaveLength(0);
  });
});

describe('decodeToken', () => {
  it.each([{ name: 'Łukasz Ðoković' }, { a: 1 }, { ab: 1 }, { abc: 1 }])('reads %o', (claims) => {
    const token = fakeToken({}).replace(
      /\..*\./,
      `.${btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify(claims)))).replace(/=+$/, '')}.`,
    );
    expect(decodeToken(token)).toEqual(claims);
  });

  it('refuses what cannot be base64', () => {
    expect(() => decodeToken('a.abcde.c')).toThrow('Decode Token failed: Token is malformed');
  });
});
