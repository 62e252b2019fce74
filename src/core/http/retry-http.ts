import { HttpErrorResponse } from '@angular/common/http';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { type RetryPolicyOptions } from '@kavo/platform/requests/retry-policy';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { type MonoTypeOperatorFunction, pipe } from 'rxjs';
import { reportError, reportMessage } from '../error-reporting/error-reporting';
import { statusOf } from './error-status';
import { TokenStorage } from '../sign-in/token-storage';
import { isFirstTime } from '../start-up/is-first-time';

export interface HttpRetryOptions extends RetryPolicyOptions {
  /** The statuses that are worth another try; 0 stands for no answer at all. */
  retryableStatus?: readonly number[];
}

/**
 * Repeats a request that failed for a passing reason. By itself it is for changes that somebody has just made and waits for:
 * they hear at once that a server is overloaded or away. What is loaded takes `untilAnswered` or `loadPatiently`.
 */
export function retryHttp<T>({
  retryableStatus = [0, 401, 500],
  ...policy
}: HttpRetryOptions = {}): MonoTypeOperatorFunction<T> {
  return retryWithPolicy({
    retryCondition: (error) => {
      if (isSigningKeyUnknown(error) && isFirstTime('signed out', error.error)) {
        signOutAtOnce();
        return false;
      }
      return retryableStatus.includes(statusOf(error));
    },
    ...policy,
  });
}

/** Some two minutes. A gateway that still refuses the wish then may never let it through. */
const OUTAGE_TRIES = 30;

/**
 * For a wish that nobody waits for, such as to mute a chat. It outlasts a short outage; when the server itself goes on failing at
 * it, that is an error, and people can wish again.
 */
export const retryWish = <T>(): MonoTypeOperatorFunction<T> =>
  pipe(
    endSilentTries<T>(),
    retryHttp({ retryableStatus: [0, 401] }),
    retryHttp({ retryableStatus: [502, 503, 504], retryLimit: OUTAGE_TRIES }),
    retryHttp({ retryableStatus: [500], retryLimit: 3 }),
  );

/**
 * The server has changed its keys and will never accept this browser's tokens again. If it refuses those of the next
 * sign-in too, it is the server that is behind, and waiting helps where signing out would go on for ever.
 */
function isSigningKeyUnknown(error: unknown): error is HttpErrorResponse & { error: string } {
  return (
    error instanceof HttpErrorResponse &&
    error.status === 401 &&
    typeof error.error === 'string' &&
    error.error.startsWith('RSA key with id')
  );
}

function signOutAtOnce(): void {
  TokenStorage.clear().catch((error: unknown) => {
    reportError(error);
    console.error('[Retry] RetryHttp - cannot clear TokenStorage');
  });
  location.replace('/');
  localStorage.clear();
  reportMessage('[Retry] Force logout due to 401 and invalid JWKS');
}
