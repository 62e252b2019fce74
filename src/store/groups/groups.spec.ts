import { type Group, withGroupActor, withGroupSortIndex } from '@kavo/model/groups/group';
import { type Post } from '@kavo/model/posts/post';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type Action } from '@ngrx/store';
import { startStore } from '../store.fixture';
import { GroupsActions, GroupsApiActions } from './groups.actions';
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

  it('are asked for again when one was joined while they were on their way', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    const { request, store } = startStore([provideGroupsStore()]);
    const former = await request('GET', '/groups');
    store.dispatch(RealTimeActions.groupUpserted({ group: withGroupActor(group('new'), 'member') }));
    expect(former.cancelled).toBe(true);
    await request('GET', '/groups');
  });
});
