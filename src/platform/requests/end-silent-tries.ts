import { defer, type MonoTypeOperatorFunction, throwError, timeout, TimeoutError } from 'rxjs';

/** In milliseconds. */
const FIRST_TRY = 30_000;
const LONGEST_TRY = 240_000;

/**
 * Aborts a request whose answer doesn't come. `untilAnswered` and `retryServerErrors` do so by themselves, and send it anew:
 * each next try may take twice as long, so that a long list still arrives on a slow line. The times belong to the operator,
 * so every request needs one of its own.
 */
export function endSilentTries<T>(): MonoTypeOperatorFunction<T> {
  let patience = FIRST_TRY;
  const giveUp = () => {
    patience = Math.min(2 * patience, LONGEST_TRY);
    return throwError(() => new TimeoutError());
  };
  return (request) => defer(() => request.pipe(timeout({ first: patience, with: giveUp })));
}
