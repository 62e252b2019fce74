import {
  defer,
  distinctUntilChanged,
  map,
  type Observable,
  repeat,
  shareReplay,
  startWith,
  timer,
} from 'rxjs';

/** In milliseconds. */
const MINUTE = 60_000;

/** Now, told anew when a minute begins. One long timer would wait out the sleep of the device. */
export const minute$: Observable<Date> = defer(() => timer(MINUTE - (Date.now() % MINUTE))).pipe(
  repeat(),
  startWith(0),
  map(() => new Date()),
  shareReplay({ bufferSize: 1, refCount: true }),
);

/** The day that it is, for texts that say "today"; changes at midnight. */
export const today$: Observable<string> = minute$.pipe(
  map((now) => now.toDateString()),
  distinctUntilChanged(),
  shareReplay({ bufferSize: 1, refCount: true }),
);
