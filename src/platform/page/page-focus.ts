import { distinctUntilChanged, fromEvent, map, merge, type Observable, startWith } from 'rxjs';

/** Whether the page is visible and has the focus; where it opens in view, it has both. */
export const pageFocus$: Observable<boolean> = merge(
  fromEvent(document, 'visibilitychange').pipe(
    startWith(undefined),
    map(() => document.visibilityState === 'visible'),
  ),
  fromEvent(window, 'focus').pipe(map(() => true)),
  fromEvent(window, 'blur').pipe(map(() => false)),
).pipe(distinctUntilChanged());
