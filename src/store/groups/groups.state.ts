import { type Group } from '@kavo/model/groups/group';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const GROUPS_FEATURE_KEY = 'groups';

/** The groups of the signed-in user. */
export interface GroupsState extends EntityState<Group> {
  /** A load of the list is wanted or under way. */
  isLoading: boolean;
  /** The latest load has failed; it may be tried further. */
  hasFailed: boolean;
  /** The server has sent the list since the page was loaded. */
  isFresh: boolean;
  /** The cached copy has been read. */
  isInitialized: boolean;
  /** Of the last list; it goes back with the next request. */
  requestCursor: string | null;
  newsfeedIsUnread: boolean;
  /** How many posts have arrived live since the news were last looked at. */
  newsfeedUnreadCount: number;
}

export const groupsAdapter = createEntityAdapter<Group>();

export const initialGroupsState: GroupsState = groupsAdapter.getInitialState({
  isLoading: true,
  hasFailed: false,
  isFresh: false,
  isInitialized: false,
  requestCursor: null,
  newsfeedIsUnread: false,
  newsfeedUnreadCount: 0,
});
