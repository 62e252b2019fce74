import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { retryServerErrors } from '@kavo/platform/requests/retry-server-errors';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { createFeatureSelector, Store } from '@ngrx/store';
import {
  auditTime,
  catchError,
  debounceTime,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { PostSeenActions } from './post-seen.actions';
import { allOf, initialPostSeenState, postSeenFeature, type PostSeenState } from './post-seen.reducer';

const REPORT_PERIOD = 60_000;
const BURST = 300;
const MOST_KEPT = 100;

@Injectable()
export class PostSeenEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);
  private readonly isEnabled = inject(RuntimeConfigService).postsSeenEnabled;

  private readonly cache = createStateCache(
    postSeenFeature.name,
    storedStates.postSeen,
    initialPostSeenState,
    ['postSeen'],
  );

  /** What the last visit could not report is reported now. */
  readonly restoreState$ = createEffect(() =>
    this.featureGuard(
      defer(() => this.cache.loadState()).pipe(
        mergeMap(({ postSeen }) => {
          const data = allOf(postSeen).filter(({ synced }) => !synced);
          const reported = allOf(postSeen).filter(({ synced }) => synced);
          return [
            PostSeenActions.restoredPostSeenEntities({ entities: [...reported.slice(-MOST_KEPT), ...data] }),
            ...(data.length > 0 ? [PostSeenActions.sendPostSeen({ data })] : []),
          ];
        }),
      ),
    ),
  );

  readonly saveState$ = createEffect(
    () =>
      this.featureGuard(
        this.actions.pipe(
          ofType(PostSeenActions.markPostAsSeen),
          debounceTime(BURST),
          switchMap(() => this.store.select(createFeatureSelector<PostSeenState>(postSeenFeature.name))),
          tap((state) => void this.cache.saveState(state)),
        ),
      ),
    { dispatch: false },
  );

  readonly batchPostSeenData$ = createEffect(() =>
    this.featureGuard(
      merge(
        this.store.select(postSeenFeature.selectUnsent),
        // What was not taken goes with the next report, even if nothing more is seen.
        this.actions.pipe(
          ofType(PostSeenActions.sendPostSeenFailure),
          switchMap(() => this.store.select(postSeenFeature.selectUnsent).pipe(take(1))),
        ),
      ).pipe(
        auditTime(REPORT_PERIOD),
        filter(({ length }) => length > 0),
        map((data) => PostSeenActions.sendPostSeen({ data })),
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
            retryServerErrors(),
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
    return this.isEnabled ? effect : EMPTY;
  }
}
