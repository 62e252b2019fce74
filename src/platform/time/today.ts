import { distinctUntilChanged, interval, map, type Observable, shareReplay, startWith } from 'rxjs';

/** In milliseconds. A timer that was set for midnight would wait out the sleep of the device. */
const LOOK = 60_000;

/** The day that it is, for texts that say "today"; changes at midnight. */
export const today$: Observable<string> = interval(LOOK).pipe(
  startWith(0),
  map(() => new Date().toDateString()),
  distinctUntilChanged(),
  shareReplay({ bufferSize: 1, refCount: true }),
);
