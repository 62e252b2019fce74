import {
  combineLatest,
  defer,
  map,
  merge,
  type Observable,
  Subject,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { retryHttp } from './retry-http';

/** In milliseconds: so long nobody is troubled with a failure that may pass. */
const SILENT = 10_000;
/** Of a server that may do better next time. Other refusals are final. */
export const PASSING = [0, 401, 408, 429, 500, 502, 503, 504];

/**
 * Loads what a screen waits for, until it comes or is refused. After ten seconds of failures `failing` says so once, while
 * the tries go on.
 */
export function loadPatiently<T, F>(request: Observable<T>, failing: () => F): Observable<T | F> {
  return defer(() => {
    const failed = new Subject<void>();
    const answered = new Subject<void>();
    const answer = request.pipe(
      tap({ error: () => failed.next() }),
      retryHttp({ retryableStatus: PASSING }),
      tap({ next: () => answered.next(), error: () => answered.next(), complete: () => answered.next() }),
    );
    const trouble = combineLatest([failed.pipe(take(1)), timer(SILENT)]).pipe(
      map(failing),
      takeUntil(answered),
    );
    return merge(trouble, answer);
  });
}
