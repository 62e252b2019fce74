import { inject, Injectable } from '@angular/core';
import { ActivitiesApiService } from '@kavo/core-api/activities/activities-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromActivityDto } from '@kavo/model/activities/activity.mapper';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { nowOrAfter } from '@kavo/platform/time/now-or-after';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  defer,
  EMPTY,
  exhaustMap,
  expand,
  filter,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  withLatestFrom,
} from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { ActivitiesActions } from './activities.actions';
import { activitiesFeature } from './activities.reducer';
import { ACTIVITIES_FEATURE_KEY, initialActivitiesState } from './activities.state';

const PAGE_SIZE = 200;
const RELOAD_PAGE_SIZE = 100;

@Injectable()
export class ActivitiesEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(ActivitiesApiService);
  private readonly realTime = inject(RealTimeFacade);

  private readonly cache = createStateCache(ACTIVITIES_FEATURE_KEY, '6368', initialActivitiesState, [
    'entities',
    'ids',
  ]);

  readonly initialize$ = createEffect(() =>
    defer(() => this.cache.loadState()).pipe(
      map((loadedState) => ActivitiesActions.loadedFromCache({ loadedState })),
    ),
  );

  readonly saveState$ = createSaveStateEffect({
    saveState: this.cache.saveState,
    actionListeners: [ActivitiesActions.activitiesLoaded],
    store: this.store,
    selectFeature: activitiesFeature.selectActivitiesState,
    actions: this.actions,
    skipUntilObservable: this.actions.pipe(ofType(ActivitiesActions.loadedFromCache)),
  });

  /** All of them, page by page. A wish for the newest ones ends a first load that is still running. */
  readonly load$ = createEffect(() =>
    merge(
      this.actions.pipe(
        ofType(ActivitiesActions.loadedFromCache),
        map(() => false),
      ),
      this.store.select(activitiesFeature.selectIsReloading).pipe(filter(Boolean)),
    ).pipe(
      switchMap((isReload) =>
        this.loadPage(isReload).pipe(
          expand((page) => (page.cursorHasMore ? this.loadPage(isReload, page.cursor) : EMPTY)),
          map((page) =>
            isReload ? ActivitiesActions.activitiesReloaded(page) : ActivitiesActions.activitiesLoaded(page),
          ),
          catchError((error: unknown) => {
            reportError(error);
            return of(ActivitiesActions.activitiesLoadFailed());
          }),
        ),
      ),
    ),
  );

  /** What has happened while the live channel was lost is not told again. */
  readonly recover$ = createEffect(() =>
    this.realTime.getSocketReopened().pipe(
      exhaustMap(() =>
        this.loadPage(false).pipe(
          map((page) => ActivitiesActions.activitiesMissed(page)),
          reportAndComplete(),
        ),
      ),
    ),
  );

  readonly markAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(ActivitiesActions.activitiesReloaded),
        filter(({ cursorHasMore }) => !cursorHasMore),
        withLatestFrom(this.store.select(activitiesFeature.selectLatest)),
        exhaustMap(([, latest]) =>
          this.api.lastSeenForActivities({ timestamp: nowOrAfter(latest) }).pipe(retryWithPolicy()),
        ),
      ),
    { dispatch: false },
  );

  private loadPage(isReload: boolean, after?: string | null): Observable<Page> {
    return this.api.getMyActivities(isReload ? RELOAD_PAGE_SIZE : PAGE_SIZE, after).pipe(
      retryHttp(),
      map(({ activities: dtos, cursor, unread }) => ({
        cursor: cursor.after,
        cursorHasMore: cursor.has_more,
        activities: dtos.map(fromActivityDto),
        isUnread: unread,
        requestUserIds: dtos.map(({ author_id }) => author_id),
      })),
    );
  }
}

type Page = Omit<ReturnType<typeof ActivitiesActions.activitiesLoaded>, 'type'>;
