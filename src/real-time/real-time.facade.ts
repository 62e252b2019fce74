import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { filter, pairwise, type Observable } from 'rxjs';
import { RealTimeActions } from './real-time.actions';
import { realTimeFeature } from './real-time.reducer';

/** Whether live updates arrive, and when they do so again after a loss. */
@Injectable({ providedIn: 'root' })
export class RealTimeFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);

  readonly getSocketIsOpen = this.store.select(realTimeFeature.selectSocketOpen);

  /** What happened while the connection was lost is not told again: whoever holds live data loads it anew. */
  getSocketReopened(): Observable<[Action, Action]> {
    return this.actions.pipe(
      ofType(RealTimeActions.socketOpened, RealTimeActions.socketClosed),
      pairwise(),
      filter(
        ([before, now]) =>
          before.type === RealTimeActions.socketClosed.type && now.type === RealTimeActions.socketOpened.type,
      ),
    );
  }
}
