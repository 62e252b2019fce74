import { type Group, withGroupActor, withGroupSortIndex } from '@kavo/model/groups/group';
import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type Action } from '@ngrx/store';
import { GroupsActions, GroupsApiActions } from './groups.actions';
import { groupsFeature } from './groups.reducer';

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

  it('lose one member at a time', () => {
    const params = { members: [{ id: 'ben' }, { id: 'emil' }], updateType: 'DELETE' } as const;
    const state = after(
      GroupsActions.groupMemberRemoved({
        groupId: 'shift',
        params: { ...params, members: [...params.members] },
      }),
    );
    expect(state.entities['shift']?.memberCount).toBe(2);
  });
});
