import { HttpErrorResponse } from '@angular/common/http';
import { defer, throwError } from 'rxjs';
import { TokenStorage } from '../sign-in/token-storage';
import { retryHttp } from './retry-http';

describe('retryHttp', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  /** How often a request is made within the first second that always fails like this. */
  function triesOf(failure: unknown): number {
    let tries = 0;
    const request = defer(() => {
      tries++;
      return throwError(() => failure);
    });
    const subscription = request.pipe(retryHttp()).subscribe({ error: () => undefined });
    vi.advanceTimersByTime(1000);
    subscription.unsubscribe();
    return tries;
  }

  it.each([
    [0, 3],
    [401, 3],
    [500, 3],
    [404, 1],
    [502, 1],
  ])('makes a request that fails with %i so many times: %i', (status, tries) => {
    expect(triesOf(new HttpErrorResponse({ status, error: 'No key' }))).toBe(tries);
  });

  it('goes on where no new access token can be had, and not after a mistake of ours', () => {
    expect(triesOf('[Keycloak Service] Keycloak Token Request failed')).toBe(3);
    expect(triesOf(new TypeError('Not a function'))).toBe(1);
  });

  it('signs out at once, and only once, when the server does not know the key of the token', () => {
    const unknownKey = new HttpErrorResponse({ status: 401, error: 'RSA key with id 7 is unknown' });
    const replace = vi.fn();
    vi.stubGlobal('location', { replace });
    TokenStorage.setItem('refresh_token', 'worthless');
    localStorage.setItem('login_status', 'true');

    expect(triesOf(unknownKey)).toBe(1);
    expect(replace).toHaveBeenCalledExactlyOnceWith('/');
    expect(localStorage).toHaveLength(0);

    expect(triesOf(unknownKey)).toBe(3);
    expect(replace).toHaveBeenCalledOnce();
  });
});
