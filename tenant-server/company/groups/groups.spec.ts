/*
 * Checks membership, open groups and deletion on a company opened anew in each test. The tests act
 * through company.groups and then look at what told has recorded for one person, by type and
 * action, so they cover the announcements as well as the stored state. They depend on the members
 * and roles set in groups.demo.ts.
 */
import { describe, expect, it, vi } from 'vitest';
import { openCompany } from '../company.fixture';
import { ada, ben, carla, deniz, emil } from '../users/users.demo';
import { cycling, earlyShift, warehouse } from './groups.demo';

describe('groups', () => {
  it('tell everybody who belongs to them, each with the own role', () => {
    const { company, told } = openCompany();
    const { groups } = company;
    const { group_id: groupId } = earlyShift;
    const size = earlyShift.members.size;
    const add = { user_id: carla.user_id, key: 'ADD', role: 'MEMBER' } as const;
    const promote = { user_id: carla.user_id, key: 'REPLACE', role: 'MODERATOR' } as const;
    // deniz is a moderator here, and moderators may replace roles but not add people.
    expect(() => groups.changeMembers(deniz, groupId, [add])).toThrow('403');

    expect(groups.changeMembers(ben, groupId, [add])).toBe(1);
    // The same change again still counts as 1, but carla is a member by now, so nobody is told a
    // second time: the lists below hold one entry each.
    expect(groups.changeMembers(ben, groupId, [add])).toBe(1);
    expect(told(carla, 'GroupWithRoleDTO', 'CREATE')).toMatchObject([
      { user_id: carla.user_id, role: 'MEMBER', group: { actor_is_member: true, member_count: size + 1 } },
    ]);
    expect(told(ben, 'GroupWithRoleDTO', 'UPDATE')).toMatchObject([{ role: 'ADMIN' }]);
    groups.changeMembers(deniz, groupId, [promote]);
    expect(told(carla, 'GroupWithRoleDTO', 'UPDATE')).toMatchObject([{ role: 'MODERATOR' }]);
    expect(groups.listOf(carla).group_memberships).toContainEqual(
      expect.objectContaining({ user_role: 'MODERATOR', unread_count: 0 }),
    );

    groups.changeMembers(ben, groupId, [{ user_id: carla.user_id, key: 'DELETE' }]);
    // The role is still MODERATOR because the message is made before the entry is deleted;
    // afterwards it would fall back to MEMBER.
    expect(told(carla, 'GroupWithRoleDTO', 'DELETE')).toMatchObject([{ role: 'MODERATOR' }]);
    expect(() => company.posts.ofGroup(carla, groupId, new URLSearchParams('count=1'))).toThrow('403');
  });

  it('let people in and out when they are open', () => {
    const { company, told } = openCompany();
    const { groups } = company;
    expect(() => groups.join(carla, earlyShift.group_id)).toThrow('403');
    groups.join(ada, cycling.group_id);
    groups.join(ada, cycling.group_id);
    expect(told(ada, 'GroupWithRoleDTO', 'CREATE')).toHaveLength(1);
    groups.leave(ada, cycling.group_id);
    // An open group stays in the list for people who have left it.
    expect(groups.open(ada)).toContainEqual(
      expect.objectContaining({ group_id: cycling.group_id, actor_is_member: false }),
    );
  });

  it('are gone for everybody once they are deleted', () => {
    const { company, told } = openCompany();
    const { group_id: groupId } = warehouse;
    expect(() => company.groups.delete(emil, groupId)).toThrow('403');
    company.groups.delete(ada, groupId);
    expect(told(emil, 'GroupWithRoleDTO', 'DELETE')).toMatchObject([{ group: { group_id: groupId } }]);
    // Reading a deleted group gives 404 even to its administrator, while its posts answer 403, as
    // for anybody outside.
    expect(() => company.groups.get(ada, groupId)).toThrow('404');
    expect(() => company.posts.ofGroup(ben, groupId, new URLSearchParams('count=1'))).toThrow('403');
    const { posts } = company.posts.newsFeed(ben, new URLSearchParams('count=200'));
    expect(posts.some((post) => post.group_id === groupId)).toBe(false);

    // A post that was scheduled in it comes due; the clock writes down what goes wrong.
    const log = vi.spyOn(console, 'error');
    // 100 hours, or 360,000,000 milliseconds. The spy has to be in place before the clock moves.
    company.clock.forward(100 * 3_600_000);
    expect(log).not.toHaveBeenCalled();
  });
});
