import { type Activity } from '@kavo/model/activities/activity';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type ActivitiesState } from './activities.state';

interface ActivitiesPage {
  cursor?: string | null;
  /** Whether there are others that are not held yet. */
  cursorHasMore: boolean;
  activities: Activity[];
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

/** What others did that concerns the signed-in user. */
export const ActivitiesActions = createActionGroup({
  source: 'API/Activity',
  events: {
    'Loaded from Cache': props<{ loadedState: ActivitiesState }>(),
    'Activities Reload Requested': emptyProps(),
    /** The newest ones, at the start and after the live channel was lost. */
    'Activities Loaded': props<ActivitiesPage & { isUnread: boolean }>(),
    'Activities Reloaded': props<ActivitiesPage & { isFirst: boolean; begunAt: number }>(),
    'Activities Load Failed': emptyProps(),
    'Activities Set Unread By Newsfeed': props<{ unread: boolean }>(),
  },
});
