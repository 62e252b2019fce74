import { inject, Injectable, type ElementRef } from '@angular/core';
import { safeAreaInsetTop } from '@kavo/platform/page/safe-area-inset-top';
import { AppSelectors } from '@kavo/store/app-state/app.selectors';
import { Store } from '@ngrx/store';
import {
  delay,
  distinctUntilChanged,
  filter,
  fromEvent,
  map,
  merge,
  of,
  ReplaySubject,
  scan,
  Subject,
  switchMap,
  takeUntil,
  type Observable,
} from 'rxjs';
import { canSwipe } from '../gestures/can-swipe';

/** Pulled further than this, a list refreshes. */
const REFRESH_THRESHOLD = 100 + safeAreaInsetTop;

const FURTHEST_SHIFT = 1.5 * REFRESH_THRESHOLD;
const RESET_DELAY = 1000;
/** Tells a finger that is back where it began from no finger at all. */
const TOUCHED = 0.01;

type Pull = { distance: number } | 'released' | 'reset';

/**
 * Turns a downward pull at the top of a list into a request to refresh it. Its values are pixels: 0 at rest, exactly the
 * threshold while refreshing.
 */
@Injectable({ providedIn: 'root' })
export class PullToRefreshService {
  private readonly isOnline = inject(Store).selectSignal(AppSelectors.selectIsOnline);
  private readonly pulling = new ReplaySubject<number>(1);
  private readonly refreshed = new Subject<void>();

  readonly pullingEvent$: Observable<number> = this.pulling;
  readonly pulled$: Observable<true> = this.pulling.pipe(
    distinctUntilChanged(),
    filter((value) => value === REFRESH_THRESHOLD),
    map(() => true as const),
  );
  readonly pullingDistanceInPercent$ = this.pulling.pipe(
    map((value) => (100 * value) / REFRESH_THRESHOLD),
    distinctUntilChanged(),
  );
  readonly transformRefresher$ = this.pulling.pipe(
    map((value) => `translateY(${Math.min(value, FURTHEST_SHIFT)}px)`),
    distinctUntilChanged(),
  );

  /** What the touches on a scroll container amount to. */
  track({ nativeElement: list }: ElementRef<HTMLElement>): Observable<number> {
    const on = (name: string) => fromEvent<TouchEvent>(list, name, { passive: true });
    const end$ = merge(on('touchend'), on('touchcancel'));
    const pulls$ = on('touchstart').pipe(
      filter(() => list.scrollTop === 0),
      switchMap((start) =>
        canSwipe(start)
          ? merge(
              on('touchmove').pipe(
                map((move): Pull => ({ distance: heightOf(move) - heightOf(start) })),
                takeUntil(end$),
              ),
              end$.pipe(switchMap(() => of<Pull>('released'))),
            )
          : of<Pull>('released'),
      ),
    );
    const resets$ = this.refreshed.pipe(
      delay(RESET_DELAY),
      map((): Pull => 'reset'),
    );
    return merge(pulls$, resets$).pipe(scan(follow, 0));
  }

  init(pullValue: number): void {
    this.pulling.next(pullValue);
    if (pullValue === REFRESH_THRESHOLD && !this.isOnline()) {
      this.finish();
    }
  }

  /** The list has been refreshed. */
  finish(): void {
    this.refreshed.next();
  }
}

const heightOf = ({ touches }: TouchEvent) => touches[0]?.clientY ?? 0;

function follow(value: number, pull: Pull): number {
  if (pull === 'reset') {
    return 0;
  }
  if (value === REFRESH_THRESHOLD || (pull === 'released' && value > REFRESH_THRESHOLD)) {
    return REFRESH_THRESHOLD;
  }
  return (pull === 'released' ? 0 : pull.distance) + TOUCHED;
}
