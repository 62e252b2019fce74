import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import {
  defer,
  map,
  merge,
  type MonoTypeOperatorFunction,
  type Observable,
  pipe,
  Subject,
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
  return pipe(endSilentTries<T>(), retryHttp<T>({ retryableStatus: PASSING, ...options }));
}

/**
 * Loads what a screen waits for, until it comes or is refused. After ten seconds without an answer `failing` says so once,
 * while the tries go on.
 */
export function loadPatiently<T, F>(request: Observable<T>, failing: () => F): Observable<T | F> {
  return defer(() => {
    const answered = new Subject<void>();
    const answer = request.pipe(
      untilAnswered(),
      tap({ next: () => answered.next(), error: () => answered.next(), complete: () => answered.next() }),
    );
    return merge(timer(SILENT).pipe(map(failing), takeUntil(answered)), answer);
  });
}
