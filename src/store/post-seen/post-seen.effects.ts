import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  auditTime,
  catchError,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  tap,
  withLatestFrom,
} from 'rxjs';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { PostSeenActions } from './post-seen.actions';
import { allOf, initialPostSeenState, joinSeen, postSeenFeature } from './post-seen.reducer';

const REPORT_PERIOD = 60_000;

export const postSeenLife = sliceLife({
  feature: postSeenFeature,
  initialState: initialPostSeenState,
  stored: storedStates.postSeen,
  fields: ['postSeen'],
  restored: ({ loadedState }) =>
    PostSeenActions.restoredPostSeenEntities({ entities: allOf(loadedState.postSeen) }),
  savedAfter: [PostSeenActions.markPostAsSeen],
  join: joinSeen,
  enabledBy: 'postsSeenEnabled',
});

@Injectable()
export class PostSeenEffects {
  private readonly actions = inject(Actions);
  private readonly api = inject(GroupsApiService);
  private readonly isEnabled = inject(RuntimeConfigService).postsSeenEnabled;
  private readonly unsent$ = inject(Store).select(postSeenFeature.selectUnsent);

  readonly report$ = createEffect(() =>
    this.featureGuard(
      merge(
        // What the last visit could not report is reported now.
        this.actions.pipe(ofType(PostSeenActions.restoredPostSeenEntities)),
        merge(
          this.unsent$,
          // What was not taken goes with the next report, even if nothing more is seen.
          this.actions.pipe(ofType(PostSeenActions.sendPostSeenFailure)),
        ).pipe(auditTime(REPORT_PERIOD)),
      ).pipe(
        withLatestFrom(this.unsent$),
        filter(([, { length }]) => length > 0),
        map(([, data]) => PostSeenActions.sendPostSeen({ data })),
      ),
    ),
  );

  /** A newer list holds all that the former one did. */
  readonly sendPostSeen$ = createEffect(() =>
    this.actions.pipe(
      ofType(PostSeenActions.sendPostSeen),
      switchMap(({ data }) =>
        this.api
          .createOrUpdatePostSeen({
            postSeenDTOs: {
              post_seens: data.map(({ id, createdAt }) => ({ post_id: id, created_at: createdAt })),
            },
          })
          .pipe(
            endSilentTries(),
            map(() => PostSeenActions.sendPostSeenSuccess({ keys: data.map(({ id }) => id) })),
            catchError((error: unknown) => of(PostSeenActions.sendPostSeenFailure({ error }))),
          ),
      ),
    ),
  );

  readonly reportFailure$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(PostSeenActions.sendPostSeenFailure, PostSeenActions.fetchCountByPostIdFailure),
        tap(({ error }) => reportError(error)),
      ),
    { dispatch: false },
  );

  readonly countRealTimeUpdate$ = createEffect(() =>
    this.featureGuard(
      this.actions.pipe(
        ofType(RealTimeActions.postSeenCountUpdated),
        map(({ postId: id, count }) => PostSeenActions.fetchCountByPostIdSuccess({ id, count })),
      ),
    ),
  );

  private featureGuard<T>(effect: Observable<T>): Observable<T> {
    return this.isEnabled ? effect : defer(() => EMPTY);
  }
}
