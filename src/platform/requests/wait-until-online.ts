import { fromEvent, map, type Observable, of, take } from 'rxjs';

/** Emits once: now, or as soon as the browser has a network again. */
export function waitUntilOnline(
  isOnline = navigator.onLine,
  onlineEvents: Observable<unknown> = fromEvent(window, 'online'),
): Observable<true> {
  return isOnline
    ? of(true)
    : onlineEvents.pipe(
        map(() => true as const),
        take(1),
      );
}
