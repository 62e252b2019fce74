import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { ActivitiesActions } from './activities.actions';
import { ACTIVITIES_FEATURE_KEY, activitiesAdapter, initialActivitiesState } from './activities.state';

const reducer = createReducer(
  initialActivitiesState,
  on(ActivitiesActions.loadedFromCache, (_, { loadedState }) => ({ ...loadedState, isInitialized: true })),
  on(ActivitiesActions.activitiesLoaded, (state, { activities, cursor, cursorHasMore, isUnread }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      requestCursor: cursor ?? null,
      requestCursorStatus: cursorHasMore ? ('HasMore' as const) : ('EndReached' as const),
      isLoading: cursorHasMore,
      hasFailed: false,
      isUnread,
    }),
  ),
  on(ActivitiesActions.activitiesReloadRequested, (state) => ({
    ...state,
    isReloading: true,
    hasFailed: false,
    requestCursor: null,
  })),
  on(ActivitiesActions.activitiesReloaded, (state, { activities, cursor, cursorHasMore }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      requestCursor: cursor ?? null,
      requestCursorStatus: cursorHasMore ? ('HasMore' as const) : ('EndReached' as const),
      isReloading: cursorHasMore,
      isLoading: false,
      hasFailed: false,
      // The server is told at the same moment that everything was seen.
      isUnread: state.isUnread && cursorHasMore,
    }),
  ),
  on(ActivitiesActions.activitiesMissed, (state, { activities, isUnread }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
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
