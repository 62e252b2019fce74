import { takeAll } from '@kavo/model/answers';
import { type Group, withGroupActor } from '@kavo/model/groups/group';
import { sortGroupsBySortIndex } from '@kavo/model/groups/group-order';
import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { PostFeedActions } from '../posts/post-feed.actions';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { GROUPS_FEATURE_KEY, groupsAdapter, initialGroupsState, type GroupsState } from './groups.state';

const change = (state: GroupsState, id: string, map: (group: Group) => Partial<Group>): GroupsState => {
  const group = state.entities[id];
  return group ? groupsAdapter.updateOne({ id, changes: map(group) }, state) : state;
};

/** At the top of the list, since its posts are new to the user. */
function add(state: GroupsState, group: Group): GroupsState {
  // An update about somebody else's place in a group says nothing of the user's own.
  if (!group.actor?.can) {
    return state;
  }
  const newest = Object.values(state.entities).reduce(
    (latest, held) => Math.max(latest, held?.sortIndex?.getTime() ?? 0),
    0,
  );
  return groupsAdapter.addOne({ ...group, sortIndex: new Date(newest + 1), unreadCount: 0 }, state);
}

function update(state: GroupsState, { actor, notificationOff, ...group }: Group): GroupsState {
  if (!state.entities[group.id]) {
    return add(state, { ...group, actor, notificationOff });
  }
  return change(state, group.id, (held) => ({
    // What a member may do is up to the group, and may have changed with it.
    ...withGroupActor(group, actor?.role ?? held.actor?.role),
    notificationOff: notificationOff ?? held.notificationOff,
  }));
}

function receivePost(
  state: GroupsState,
  { authorId, groupId, createdAt }: Post,
  actorId?: string,
): GroupsState {
  const group = state.entities[groupId];
  if (!group || authorId === actorId || createdAt <= (group.sortIndex ?? new Date(0))) {
    return state;
  }
  const changed = change(state, groupId, ({ unreadCount = 0 }) => ({
    unreadCount: unreadCount + 1,
    sortIndex: createdAt,
  }));
  return group.showPostsInNewsfeed
    ? { ...changed, newsfeedIsUnread: true, newsfeedUnreadCount: state.newsfeedUnreadCount + 1 }
    : changed;
}

const reducer = createReducer(
  initialGroupsState,
  on(GroupsActions.groupsRequested, (state) => ({ ...state, isLoading: true, hasFailed: false })),
  on(GroupsApiActions.loadFailed, (state) => ({ ...state, isLoading: false, hasFailed: true })),
  on(GroupsApiActions.loaded, (state, { groups, asked, cursor, newsfeedIsUnread }) =>
    groupsAdapter.setAll(takeAll(state.entities, groups, asked), {
      ...state,
      isFresh: true,
      isLoading: false,
      hasFailed: false,
      requestCursor: cursor ?? null,
      newsfeedIsUnread,
      newsfeedUnreadCount: newsfeedIsUnread ? state.newsfeedUnreadCount : 0,
    }),
  ),
  on(GroupsActions.loadedFromCache, (_, { loadedState }) => ({ ...loadedState, isInitialized: true })),
  on(GroupsActions.groupSeen, (state, { groupId }) => change(state, groupId, () => ({ unreadCount: 0 }))),
  on(RealTimeActions.groupLastSeen, (state, { lastSeen }) =>
    change(state, lastSeen.groupId, () => ({ unreadCount: 0 })),
  ),
  on(GroupsActions.groupUnreadCountDecremented, (state, { groupId }) =>
    change(state, groupId, ({ unreadCount = 0 }) => ({ unreadCount: Math.max(0, unreadCount - 1) })),
  ),
  on(PostFeedActions.postCreated, (state, { post }) =>
    post.published ? change(state, post.groupId, () => ({ sortIndex: post.createdAt })) : state,
  ),
  on(RealTimeActions.postCreated, (state, { post, actorId }) => receivePost(state, post, actorId)),
  on(RealTimeActions.groupUpserted, (state, { group }) =>
    state.entities[group.id] ? state : add(state, group),
  ),
  on(RealTimeActions.groupUpdated, GroupsActions.groupUpdateComplete, (state, { group }) =>
    update(state, group),
  ),
  on(RealTimeActions.groupDeleted, (state, { group }) => groupsAdapter.removeOne(group.id, state)),
  on(PostFeedActions.groupDeleted, (state, { groupId }) => groupsAdapter.removeOne(groupId, state)),
  on(GroupsActions.groupMembersLoaded, (state, { groupId, members }) =>
    change(state, groupId, () => ({ members })),
  ),
  // Without the live channel nobody else says that the user has joined or left.
  on(GroupsActions.joinOpenGroupSuccess, (state, { group }) =>
    state.entities[group.id] ? state : add({ ...state, isLoading: true }, withGroupActor(group, 'member')),
  ),
  on(GroupsActions.leaveOpenGroupSuccess, (state, { group }) => groupsAdapter.removeOne(group.id, state)),
  on(GroupsActions.markedNewsfeedAsSeen, (state) => ({
    ...state,
    newsfeedIsUnread: false,
    newsfeedUnreadCount: 0,
  })),
  on(GroupsActions.groupMemberRemoved, (state, { groupId, formerCount }) =>
    change(state, groupId, ({ memberCount }) => ({
      // A live update may have told the new number before the request was answered.
      memberCount: memberCount === (formerCount ?? memberCount) ? memberCount - 1 : memberCount,
    })),
  ),
  on(GroupsActions.groupMembersAdded, (state, { groupId, membersCount }) =>
    change(state, groupId, ({ memberCount }) => ({ memberCount: memberCount + membersCount })),
  ),
  on(GroupsActions.groupMuted, RealTimeActions.muteGroup, (state, { groupId, notificationOff }) =>
    change(state, groupId, () => ({ notificationOff })),
  ),
);

export const groupsFeature = createFeature({
  name: GROUPS_FEATURE_KEY,
  reducer,
  extraSelectors: ({ selectIds, selectEntities }) => {
    const selectAll = createSelector(selectIds, selectEntities, (ids, groups) =>
      ids.flatMap((id) => groups[id] ?? []),
    );
    const selectSorted = createSelector(selectAll, (groups) => sortGroupsBySortIndex([...groups]));
    const selectUnread = createSelector(selectAll, (groups) =>
      groups.filter(({ unreadCount = 0 }) => unreadCount > 0),
    );
    return {
      selectAll,
      selectSorted,
      selectFirstId: createSelector(selectSorted, ([first]) => first?.id),
      selectUnreadCount: createSelector(selectUnread, ({ length }) => length),
      selectActiveUnreadCount: createSelector(
        selectUnread,
        (groups) => groups.filter(({ showPostsInNewsfeed }) => showPostsInNewsfeed).length,
      ),
      selectCountInNewsfeed: createSelector(
        selectAll,
        (groups) => groups.filter(({ showPostsInNewsfeed }) => showPostsInNewsfeed).length,
      ),
    };
  },
});
