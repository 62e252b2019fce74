import { inject, Injectable } from '@angular/core';
import { ActivitiesApiService } from '@kavo/core-api/activities/activities-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { loadPatiently, PASSING } from '@kavo/core/http/load-patiently';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromActivityDto } from '@kavo/model/activities/activity.mapper';
import { readAll } from '@kavo/model/read-all';
import { nowOrAfter } from '@kavo/platform/time/now-or-after';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { EMPTY, exhaustMap, expand, filter, map, type Observable, withLatestFrom } from 'rxjs';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { ActivitiesActions } from './activities.actions';
import { activitiesFeature } from './activities.reducer';
import { type ActivitiesState, initialActivitiesState } from './activities.state';

const PAGE_SIZE = 200;
const RELOAD_PAGE_SIZE = 100;

export const activitiesLife = sliceLife({
  feature: activitiesFeature,
  initialState: initialActivitiesState,
  stored: storedStates.activities,
  fields: ['entities', 'ids'],
  restored: ActivitiesActions.loadedFromCache,
  savedAfter: [ActivitiesActions.activitiesLoaded],
  load: {
    create: createLoad,
    failed: ActivitiesActions.activitiesLoadFailed,
    wanted: ({ isLoading, isReloading }) => (isReloading ? 'newest' : isLoading),
    again: 'when the channel is back',
  },
});

/** All of them, page by page; after a lost connection the newest ones only. */
function createLoad() {
  const api = inject(ActivitiesApiService);
  const loadPage = (size: number, after?: string | null): Observable<Page | null> =>
    loadPatiently(
      api.getMyActivities(size, after).pipe(
        map(({ activities: dtos, cursor, unread }) => {
          const activities = readAll(dtos, fromActivityDto);
          return {
            cursor: cursor.after,
            cursorHasMore: cursor.has_more,
            activities,
            isUnread: unread,
            requestUserIds: activities.map(({ authorId }) => authorId),
          };
        }),
      ),
      () => null,
    );
  const loadAll = (size: number) =>
    loadPage(size).pipe(expand((page) => (page?.cursorHasMore ? loadPage(size, page.cursor) : EMPTY)));

  return ({ isLoading, isReloading }: ActivitiesState): Observable<Action> => {
    const [pages, loaded] = isReloading
      ? [loadAll(RELOAD_PAGE_SIZE), ActivitiesActions.activitiesReloaded]
      : isLoading
        ? [loadAll(PAGE_SIZE), ActivitiesActions.activitiesLoaded]
        : [loadPage(PAGE_SIZE), ActivitiesActions.activitiesMissed];
    return pages.pipe(map((page) => (page ? loaded(page) : ActivitiesActions.activitiesLoadFailed())));
  };
}

@Injectable()
export class ActivitiesEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(ActivitiesApiService);

  readonly markAsSeen$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(ActivitiesActions.activitiesReloaded),
        filter(({ cursorHasMore }) => !cursorHasMore),
        withLatestFrom(this.store.select(activitiesFeature.selectLatest)),
        exhaustMap(([, latest]) =>
          this.api
            .lastSeenForActivities({ timestamp: nowOrAfter(latest) })
            .pipe(retryHttp({ retryableStatus: PASSING }), reportAndComplete()),
        ),
      ),
    { dispatch: false },
  );
}

type Page = Omit<ReturnType<typeof ActivitiesActions.activitiesLoaded>, 'type'>;
