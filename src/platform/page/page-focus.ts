import { distinctUntilChanged, fromEvent, map, merge, type Observable, startWith } from 'rxjs';

/**
 * Whether the page is visible and has the focus; where it opens in view, it has both. Mostly a tab that one comes back to gets the
 * focus before it is visible.
 */
export const pageFocus$: Observable<boolean> = merge(
  merge(fromEvent(document, 'visibilitychange'), fromEvent(window, 'focus')).pipe(
    startWith(undefined),
    map(() => document.visibilityState === 'visible'),
  ),
  fromEvent(window, 'blur').pipe(map(() => false)),
).pipe(distinctUntilChanged());
