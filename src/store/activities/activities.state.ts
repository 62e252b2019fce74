import { type Activity } from '@kavo/model/activities/activity';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const ACTIVITIES_FEATURE_KEY = 'activities';

export interface ActivitiesState extends EntityState<Activity> {
  isLoading: boolean;
  /** Whether the list is loaded anew, after which the server is told that it was seen. */
  isReloading: boolean;
  hasFailed: boolean;
  isInitialized: boolean;
  /** Whether there may be others than those that are held: older ones, or some in between. */
  requestCursorStatus: 'HasMore' | 'EndReached';
  /** At the bell. */
  isUnread: boolean;
  /** At the news in the navigation, until the news are opened. */
  newsfeedIsUnread: boolean;
}

export const activitiesAdapter = createEntityAdapter<Activity>();

export const initialActivitiesState: ActivitiesState = activitiesAdapter.getInitialState({
  isLoading: true,
  isReloading: false,
  hasFailed: false,
  isInitialized: false,
  requestCursorStatus: 'HasMore' as const,
  isUnread: false,
  newsfeedIsUnread: false,
});
