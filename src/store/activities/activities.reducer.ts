import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { ActivitiesActions } from './activities.actions';
import {
  ACTIVITIES_FEATURE_KEY,
  activitiesAdapter,
  type ActivitiesState,
  initialActivitiesState,
} from './activities.state';

/** What was new at the last look may have been seen since, also on another device: the server tells. */
const withoutNews = (state: ActivitiesState) =>
  activitiesAdapter.map((activity) => (activity.isNew ? { ...activity, isNew: false } : activity), state);

const reducer = createReducer(
  initialActivitiesState,
  // The list may be the first page that somebody opens.
  on(ActivitiesActions.loadedFromCache, ({ isReloading }, { loadedState }) => ({
    ...withoutNews(loadedState),
    isReloading,
    isInitialized: true,
  })),
  on(ActivitiesActions.activitiesLoaded, (state, { activities, cursorHasMore, isUnread }) =>
    activitiesAdapter.upsertMany(activities, {
      ...state,
      requestCursorStatus:
        cursorHasMore && !activities.some(({ id }) => state.entities[id])
          ? ('HasMore' as const)
          : state.requestCursorStatus,
      isLoading: false,
      hasFailed: false,
      isUnread,
      // What was unread at the start is told by the bell alone.
      newsfeedIsUnread: isUnread && (state.newsfeedIsUnread || !(state.isUnread || state.isLoading)),
    }),
  ),
  // What makes the bell tell of news is new until the answer says otherwise.
  on(ActivitiesActions.activitiesReloadRequested, (state) => ({
    ...(state.isUnread ? state : withoutNews(state)),
    isReloading: true,
    hasFailed: false,
  })),
  on(ActivitiesActions.activitiesReloaded, (state, { activities, cursorHasMore, isFirst }) =>
    activitiesAdapter.upsertMany(activities, {
      ...(isFirst ? withoutNews(state) : state),
      requestCursorStatus: cursorHasMore ? ('HasMore' as const) : ('EndReached' as const),
      // Tries go on after the list has been told as failed. Set to true again, this would begin another load.
      isReloading: state.isReloading && cursorHasMore,
      isLoading: false,
      hasFailed: false,
      // The newest ones are there; from now on it tells of what comes after them.
      isUnread: state.isUnread && !isFirst,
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
    newsfeedIsUnread: unread,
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
