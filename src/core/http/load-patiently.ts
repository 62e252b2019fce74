import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { tapError } from '@kavo/platform/streams/stream-operators';
import {
  defer,
  forkJoin,
  map,
  merge,
  type MonoTypeOperatorFunction,
  type Observable,
  pipe,
  Subject,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { type HttpRetryOptions, retryHttp } from './retry-http';

/** In milliseconds: so long nobody is troubled with what may pass. */
const SILENT = 10_000;
/** Of a server that may do better next time. Other refusals are final. */
export const PASSING = [0, 401, 408, 429, 500, 502, 503, 504];

/**
 * Asks again and again, until there is an answer or a final refusal. Only for what may be asked twice. Where a screen waits for
 * a list, `loadPatiently` tells of the trouble, too.
 */
export function untilAnswered<T>(options?: HttpRetryOptions): MonoTypeOperatorFunction<T> {
  return pipe(endSilentTries<T>(), askAgain<T>(options));
}

/**
 * Loads what a screen waits for, until it comes or is refused. What has failed, and is still missing after ten seconds, is told
 * once by `failing`, while the tries go on. An answer that is only slow must not be called a failure: another try would stop it.
 */
export function loadPatiently<T, F>(request: Observable<T>, failing: () => F): Observable<T | F> {
  return defer(() => {
    const failed = new Subject<void>();
    const answered = new Subject<void>();
    const trouble = forkJoin([timer(SILENT), failed.pipe(take(1))]).pipe(map(failing), takeUntil(answered));
    const answer = request.pipe(
      endSilentTries(),
      tapError(() => failed.next()),
      // Somebody may be looking at the empty place.
      askAgain({ maxDelay: 20_000 }),
      tap({ next: () => answered.next(), error: () => answered.next(), complete: () => answered.next() }),
    );
    return merge(trouble, answer);
  });
}

/** Soon at first, then up to a minute apart: thousands of open pages would keep an ailing server from getting well. */
function askAgain<T>(options?: HttpRetryOptions): MonoTypeOperatorFunction<T> {
  return retryHttp<T>({
    retryableStatus: PASSING,
    backOffFactor: 1.5,
    maxDelay: 40_000,
    jitter: (wait) => (Math.random() * wait) / 2,
    ...options,
  });
}
