import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { ActivitiesActions } from './activities.actions';
import { ACTIVITIES_FEATURE_KEY, activitiesAdapter, initialActivitiesState } from './activities.state';

const reducer = createReducer(
  initialActivitiesState,
  // The list may be the first page that somebody opens.
  on(ActivitiesActions.loadedFromCache, ({ isReloading }, { loadedState }) => ({
    ...loadedState,
    isReloading,
    isInitialized: true,
  })),
  on(ActivitiesActions.activitiesLoaded, (state, { activities, isUnread }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      isLoading: false,
      hasFailed: false,
      isUnread,
    }),
  ),
  on(ActivitiesActions.activitiesReloadRequested, (state) => ({
    ...state,
    isReloading: true,
    hasFailed: false,
  })),
  on(ActivitiesActions.activitiesReloaded, (state, { activities, cursorHasMore, isFirst }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      requestCursorStatus: cursorHasMore ? ('HasMore' as const) : ('EndReached' as const),
      // Tries go on after the list has been told as failed. Set to true again, this would begin another load.
      isReloading: state.isReloading && cursorHasMore,
      isLoading: false,
      hasFailed: false,
      // The newest ones are there; from now on it tells of what comes after them.
      isUnread: state.isUnread && !isFirst,
    }),
  ),
  on(ActivitiesActions.activitiesMissed, (state, { activities, cursorHasMore, isUnread }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      requestCursorStatus:
        cursorHasMore && !activities.some(({ id }) => state.entities[id])
          ? ('HasMore' as const)
          : state.requestCursorStatus,
      hasFailed: false,
      isUnread,
      newsfeedIsUnread: state.newsfeedIsUnread || (isUnread && !state.isUnread),
    }),
  ),
  on(ActivitiesActions.activitiesLoadFailed, (state) => ({
    ...state,
    isLoading: false,
    isReloading: false,
    hasFailed: true,
  })),
  on(ActivitiesActions.activitiesSetUnreadByNewsfeed, (state, { unread }) => ({
    ...state,
    newsfeedIsUnread: unread,
  })),
  on(RealTimeActions.activitiesUnread, (state, { unread }) => ({
    ...state,
    isUnread: unread,
    newsfeedIsUnread: unread || state.newsfeedIsUnread,
  })),
);

export const activitiesFeature = createFeature({
  name: ACTIVITIES_FEATURE_KEY,
  reducer,
  extraSelectors: ({ selectIds, selectEntities }) => {
    const selectAll = createSelector(selectIds, selectEntities, (ids, activities) =>
      ids.flatMap((id) => activities[id] ?? []),
    );
    return {
      selectAll,
      /** When the latest one happened. */
      selectLatest: createSelector(selectAll, (activities) =>
        activities.reduce<Date | undefined>(
          (latest, { createdAt }) => (latest && latest > createdAt ? latest : createdAt),
          undefined,
        ),
      ),
    };
  },
});
