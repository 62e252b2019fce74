import { type MonoTypeOperatorFunction, retry, switchMap, throwError, timer } from 'rxjs';
import { createRetryPolicy, type RetryPolicyOptions } from './retry-policy';
import { waitUntilOnline } from './wait-until-online';

/** Subscribes to a failed source again, after growing waits and only while there is a network. */
export function retryWithPolicy<T>(options?: RetryPolicyOptions): MonoTypeOperatorFunction<T> {
  const policy = createRetryPolicy(options);
  return retry({
    delay: (error: unknown) =>
      policy.shouldRetry(error)
        ? timer(policy.pullRetry()).pipe(switchMap(() => waitUntilOnline()))
        : throwError(() => error),
  });
}
