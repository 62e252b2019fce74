import { TestBed } from '@angular/core/testing';
import { type Group, withGroupActor, withGroupSortIndex } from '@kavo/model/groups/group';
import { type Post } from '@kavo/model/posts/post';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type Action } from '@ngrx/store';
import { PostFeedActions } from '../posts/post-feed.actions';
import { latest, startStore } from '../store.fixture';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { GroupsFacade } from './groups.facade';
import { groupsFeature } from './groups.reducer';
import { provideGroupsStore } from './provide-groups-store';

const NOON = new Date('2026-07-24T12:00:00Z');
const minutesAfterNoon = (minutes: number) => new Date(NOON.getTime() + 60_000 * minutes);

const group = (id: string, more: Partial<Group> = {}) =>
  ({ id, name: id, memberCount: 3, memberCanPublish: true, showPostsInNewsfeed: true, ...more }) as Group;
const own = (each: Group) => withGroupSortIndex(NOON, 0, withGroupActor(each, 'member'));
const post = (groupId: string, authorId: string, createdAt: Date) =>
  RealTimeActions.postCreated({
    post: { id: 'post', groupId, authorId, createdAt } as Post,
    actorId: 'ada',
    attachedUsers: { users: [], timestamp: NOON },
  });

function after(...actions: Action[]) {
  const loaded = GroupsApiActions.loaded({
    groups: [own(group('shift')), own(group('hidden', { showPostsInNewsfeed: false }))],
    asked: {},
    newsfeedIsUnread: false,
  });
  return [loaded, ...actions].reduce(groupsFeature.reducer, undefined as never);
}

describe('the groups', () => {
  it('count the posts of others that are new, and bring the group to the top', () => {
    const state = after(
      post('shift', 'ada', minutesAfterNoon(1)),
      post('shift', 'ben', minutesAfterNoon(-1)),
      post('unknown', 'ben', minutesAfterNoon(1)),
      post('shift', 'ben', minutesAfterNoon(2)),
      post('hidden', 'ben', minutesAfterNoon(3)),
    );
    expect(state.entities).toMatchObject({
      shift: { unreadCount: 1, sortIndex: minutesAfterNoon(2) },
      hidden: { unreadCount: 1 },
    });
    expect(state).toMatchObject({ newsfeedIsUnread: true, newsfeedUnreadCount: 1 });
    expect(groupsFeature.selectFirstId({ groups: state })).toBe('hidden');

    const seen = groupsFeature.reducer(state, GroupsActions.markedNewsfeedAsSeen());
    expect(seen).toMatchObject({ newsfeedIsUnread: false, newsfeedUnreadCount: 0 });
  });

  it('keep what a live update does not tell', () => {
    const state = after(
      GroupsActions.groupMuted({ groupId: 'shift', notificationOff: true }),
      RealTimeActions.groupUpdated({ group: group('shift', { name: 'Late shift', actor: {} }) }),
    );
    expect(state.entities['shift']).toMatchObject({
      name: 'Late shift',
      notificationOff: true,
      sortIndex: NOON,
      actor: { role: 'member', can: { publish: true } },
    });
  });

  it('take in a group that the user has joined, not one that somebody else has', () => {
    const state = after(
      RealTimeActions.groupUpserted({ group: group('elsewhere', { actor: {} }) }),
      RealTimeActions.groupUpserted({ group: withGroupActor(group('new'), 'member') }),
    );
    expect(state.ids).toEqual(['shift', 'hidden', 'new']);
    expect(state.entities['new']).toMatchObject({ unreadCount: 0, sortIndex: new Date(NOON.getTime() + 1) });
  });

  it('lose a member once, whether or not a live update has told it before', () => {
    const removed = GroupsActions.groupMemberRemoved({
      groupId: 'shift',
      params: { members: [{ id: 'ben' }], updateType: 'DELETE' },
      formerCount: 3,
    });
    const told = RealTimeActions.groupUpdated({ group: group('shift', { memberCount: 2 }) });
    for (const actions of [[removed], [removed, told], [told, removed]]) {
      expect(after(...actions).entities['shift']?.memberCount).toBe(2);
    }
  });

  it('counts each of two removals that nobody else tells of', () => {
    const removed = GroupsActions.groupMemberRemoved({ groupId: 'shift' });
    expect(after(removed, removed).entities['shift']?.memberCount).toBe(1);
  });

  it('keep what was joined, left and read while an older list was on its way', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    const { request, store } = startStore([provideGroupsStore()]);
    const groups = latest(TestBed.inject(GroupsFacade).getGroupDictionary());
    const answer = (...ids: string[]) => ({
      group_memberships: ids.map((group_id) => ({
        group: { group_id },
        user_role: 'MEMBER',
        unread_count: 2,
      })),
    });
    (await request('GET', '/groups')).flush(answer('read', 'left'));

    store.dispatch(GroupsActions.groupsRequested());
    const older = await request('GET', '/groups');
    store.dispatch(GroupsActions.groupSeen({ groupId: 'read', postSequenceNumber: 1 }));
    store.dispatch(GroupsActions.leaveOpenGroupSuccess({ group: group('left') }));
    store.dispatch(GroupsActions.joinOpenGroupSuccess({ group: group('new') }));
    older.flush(answer('read', 'left', 'other'));
    expect(
      Object.values(groups()!)
        .map((each) => `${each?.id} ${each?.unreadCount}`)
        .sort(),
    ).toEqual(['new 0', 'other 2', 'read 0']);
  });

  it('keep what others have changed while the live channel was lost when one of them is saved', async () => {
    const { request, store } = startStore([provideGroupsStore()]);
    store.dispatch(
      GroupsApiActions.loaded({ groups: [own(group('shift'))], asked: {}, newsfeedIsUnread: false }),
    );
    store.dispatch(
      GroupsApiActions.updateGroup({ groupId: 'shift', changes: { description: 'Halls 1 to 4' } }),
    );
    (await request('GET', '/groups/shift')).flush({ group_id: 'shift', name: 'Late shift', roles: {} });
    const update = await request('PUT', '/groups/shift');
    expect(update.request.body).toMatchObject({ name: 'Late shift', description: 'Halls 1 to 4' });
  });

  it('do not wait for a change of another one that the server does not answer', async () => {
    const { request, store } = startStore([provideGroupsStore()]);
    for (const groupId of ['shift', 'yard']) {
      store.dispatch(GroupsApiActions.updateGroup({ groupId, changes: { name: 'New' } }));
    }
    await request('GET', '/groups/shift');
    (await request('GET', '/groups/yard')).flush({ group_id: 'yard', roles: {} });
    expect((await request('PUT', '/groups/yard')).request.body).toMatchObject({ name: 'New' });
  });

  it('of an own post lose no badge', () => {
    const ownPost = { id: 'own', groupId: 'shift', createdAt: minutesAfterNoon(2), published: true } as Post;
    const state = after(
      post('shift', 'ben', minutesAfterNoon(1)),
      PostFeedActions.postCreated({ post: ownPost }),
    );
    expect(state.entities['shift']).toMatchObject({ unreadCount: 1, sortIndex: minutesAfterNoon(2) });
  });
});
