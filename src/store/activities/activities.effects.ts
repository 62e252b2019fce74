import { inject, Injectable } from '@angular/core';
import { ActivitiesApiService } from '@kavo/core-api/activities/activities-api.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { loadPatiently, untilAnswered } from '@kavo/core/http/load-patiently';
import { fromActivityDto } from '@kavo/model/activities/activity.mapper';
import { readAll } from '@kavo/model/read-all';
import { nowOrAfter } from '@kavo/platform/time/now-or-after';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { EMPTY, expand, filter, map, type Observable, switchMap, withLatestFrom } from 'rxjs';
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
  savedAfter: [ActivitiesActions.activitiesLoaded, ActivitiesActions.activitiesReloaded],
  load: {
    create: createLoad,
    failed: ActivitiesActions.activitiesLoadFailed,
    wanted: ({ isLoading, isReloading }) => (isReloading ? 'newest' : isLoading),
    again: 'when the channel is back',
  },
});

/** One page at the start and after a lost connection; page after page for whoever opens the list. */
function createLoad() {
  const api = inject(ActivitiesApiService);
  const loadPage = (size: number, after?: string | null): Observable<Page | null> =>
    loadPatiently(
      api.getMyActivities(size, after).pipe(
        map(({ activities: dtos, cursor, unread }) => {
          const activities = readAll(dtos, fromActivityDto);
          return {
            cursor: cursor?.after,
            cursorHasMore: cursor?.has_more ?? false,
            activities,
            isUnread: unread,
            requestUserIds: activities.map(({ authorId }) => authorId),
          };
        }),
      ),
      () => null,
    );
  /** To the end, or to the first page without news where all older ones are held. */
  const loadNews = ({ requestCursorStatus, entities }: ActivitiesState) => {
    const begunAt = Date.now();
    const mayMiss = ({ activities }: Page) =>
      requestCursorStatus === 'HasMore' || activities.some(({ id }) => !entities[id]);
    const load = (after?: string | null) =>
      loadPage(RELOAD_PAGE_SIZE, after).pipe(
        map(
          (page) =>
            page && { ...page, begunAt, isFirst: !after, cursorHasMore: page.cursorHasMore && mayMiss(page) },
        ),
      );
    return load().pipe(expand((page) => (page?.cursorHasMore ? load(page.cursor) : EMPTY)));
  };

  return (state: ActivitiesState): Observable<Action> => {
    const { activitiesLoadFailed, activitiesLoaded, activitiesReloaded } = ActivitiesActions;
    if (state.isReloading) {
      return loadNews(state).pipe(map((page) => (page ? activitiesReloaded(page) : activitiesLoadFailed())));
    }
    return loadPage(PAGE_SIZE).pipe(map((page) => (page ? activitiesLoaded(page) : activitiesLoadFailed())));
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
        // What has come while the older ones were loading has not been seen.
        switchMap(([{ begunAt }, latest]) =>
          this.api
            .lastSeenForActivities({ timestamp: nowOrAfter(latest, begunAt) })
            .pipe(untilAnswered(), reportAndComplete()),
        ),
      ),
    { dispatch: false },
  );
}

type Page = Omit<ReturnType<typeof ActivitiesActions.activitiesLoaded>, 'type'>;
