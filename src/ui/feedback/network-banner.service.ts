import { inject, Injectable } from '@angular/core';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { AppSelectors } from '@kavo/store/app-state/app.selectors';
import { Store } from '@ngrx/store';
import {
  combineLatest,
  distinctUntilChanged,
  map,
  of,
  shareReplay,
  skip,
  startWith,
  switchMap,
  timer,
} from 'rxjs';

/** Short losses of the connection are nobody's business. */
const GRACE = 5000;

@Injectable({ providedIn: 'root' })
export class NetworkBannerService {
  readonly network$ = inject(Store).select(AppSelectors.selectIsOnline);
  /** Counts as open until it was, and was lost. */
  readonly socketIsOpen$ = inject(RealTimeFacade).getSocketIsOpen.pipe(skip(1), startWith(true));

  readonly connectivityIssuePresent$ = combineLatest([this.network$, this.socketIsOpen$]).pipe(
    map(([isOnline, isSocketOpen]) => !isOnline || !isSocketOpen),
    distinctUntilChanged(),
    switchMap((isPresent) => (isPresent ? timer(GRACE).pipe(map(() => true)) : of(false))),
    shareReplay({ bufferSize: 1, refCount: true }),
  );
}
