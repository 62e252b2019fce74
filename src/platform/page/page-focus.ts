import { distinctUntilChanged, fromEvent, map, merge, type Observable, startWith } from 'rxjs';

/** Whether the page is visible and has the focus; begins with true. */
export const pageFocus$: Observable<boolean> = merge(
  fromEvent(document, 'visibilitychange').pipe(map(() => document.visibilityState === 'visible')),
  fromEvent(window, 'focus').pipe(map(() => true)),
  fromEvent(window, 'blur').pipe(map(() => false)),
).pipe(startWith(true), distinctUntilChanged());
