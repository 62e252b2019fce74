import { inject, Injectable } from '@angular/core';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { AppSelectors } from '@kavo/store/app-state/app.selectors';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map, of, shareReplay, startWith, switchMap, timer } from 'rxjs';

/** Short losses of the connection are nobody's business. */
const GRACE = 5000;

@Injectable({ providedIn: 'root' })
export class NetworkBannerService {
  readonly network$ = inject(Store).select(AppSelectors.selectIsOnline);
  readonly socketIsOpen$ = inject(RealTimeFacade).getSocketIsOpen.pipe(startWith(true));

  readonly connectivityIssuePresent$ = combineLatest([this.network$, this.socketIsOpen$]).pipe(
    map(([isOnline, isSocketOpen]) => !isOnline || !isSocketOpen),
    distinctUntilChanged(),
    switchMap((isPresent) => (isPresent ? timer(GRACE).pipe(map(() => true)) : of(false))),
    // Kept between two screens, or the next one would begin with another grace.
    shareReplay(1),
  );
}
