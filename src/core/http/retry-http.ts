import { HttpErrorResponse } from '@angular/common/http';
import { reportError, reportMessage } from '@kavo/core/error-reporting/error-reporting';
import { TokenStorage } from '@kavo/core/sign-in/token-storage';
import { type RetryPolicyOptions } from '@kavo/platform/retry-policy';
import { retryWithPolicy } from '@kavo/platform/retry-with-policy';
import { type MonoTypeOperatorFunction } from 'rxjs';

export interface HttpRetryOptions extends RetryPolicyOptions {
  /** The statuses that are worth another try; 0 stands for no answer at all. */
  retryableStatus?: readonly number[];
}

/** Repeats a request that failed for a passing reason. */
export function retryHttp<T>({
  retryableStatus = [0, 401, 500],
  ...policy
}: HttpRetryOptions = {}): MonoTypeOperatorFunction<T> {
  return retryWithPolicy({
    retryCondition: (error) => {
      if (isSigningKeyUnknown(error)) {
        signOutAtOnce();
        return false;
      }
      return error instanceof HttpErrorResponse && retryableStatus.includes(error.status);
    },
    ...policy,
  });
}

/** The server has changed its keys: no token of this browser will ever be accepted again. */
function isSigningKeyUnknown(error: unknown): boolean {
  return (
    error instanceof HttpErrorResponse &&
    error.status === 401 &&
    typeof error.error === 'string' &&
    error.error.startsWith('RSA key with id')
  );
}

function signOutAtOnce(): void {
  try {
    TokenStorage.clear();
  } catch (error) {
    reportError(error);
    console.error('[Retry] RetryHttp - cannot clear TokenStorage');
  }
  location.replace('/');
  localStorage.clear();
  reportMessage('[Retry] Force logout due to 401 and invalid JWKS');
}
