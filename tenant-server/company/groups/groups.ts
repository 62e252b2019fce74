/*
 * Keeps the groups of a company, decides who may see and change them, and tells people about
 * changes. Public methods look the group up, check the actor and then change the stored object in
 * place. People come and go through add and remove, which wrap the change in
 * menuItems.changeMembers and announce it; the order of announcing and changing differs between
 * the two and matters. What leaves for clients passes through view, which fits a group to one
 * person.
 */
import { randomUUID } from 'node:crypto';
import {
  type GroupCreationDTO,
  type GroupDTO,
  type GroupMembersPageDTO,
  type GroupRoleDTO,
  type GroupUpdateDTOV2,
  type MyGroupsDTO,
  type UpdateGroupMemberDTO,
  type UpdateGroupMemberSettingsDTO,
} from '../../../src/core-api/groups/groups.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { nameOf, pageOfPeople } from '../paging';
import { Records } from '../records';
import { crowd } from '../users/crowd.demo';
import { allOfAcme, demoGroups } from './groups.demo';

/**
 * The two omitted fields depend on the members and on who is looking, so view works them out each
 * time instead of storing them.
 */
export type Group = Omit<GroupDTO, 'member_count' | 'actor_is_member'> & {
  /** By user. */
  members: Map<string, { role: GroupRoleDTO; muted: boolean }>;
};

/** A longer list is sent again from where this one ended. */
const MOST_CHANGES = 1000;

export class Groups {
  private readonly groups = new Records<Group>('group', (group) => group.group_id, atStart(demoGroups));

  /**
   * Puts the crowd straight into the Map, without announcements or read marks. A user who is
   * already listed would be set back to a plain member.
   */
  constructor(private readonly company: Company) {
    const members = this.find(allOfAcme.group_id)?.members;
    crowd().forEach(({ user_id: userId }) => members?.set(userId, { role: 'MEMBER', muted: false }));
  }

  /**
   * Leaves a missing group to the caller as undefined, whereas this.groups.get refuses it with
   * 404.
   */
  find(groupId: string): Group | undefined {
    return this.groups.find(groupId);
  }

  /** Refuses people outside the group with 403, and so everybody once it is deleted. */
  enter(actor: UserDTO, groupId: string): { group: Group; role: GroupRoleDTO } {
    // Membership alone counts here: a system administrator outside the group is refused too,
    // although get would show the group.
    const group = this.find(groupId);
    const role = group?.members.get(actor.user_id)?.role;
    refuseUnless(group && role, 403, 'You are not in this group');
    return { group, role };
  }

  ofMember(userId: string): Group[] {
    return this.groups.all().filter(({ members }) => members.has(userId));
  }

  /** Empty for a group that is deleted. */
  memberIds(groupId: string, role?: GroupRoleDTO): string[] {
    // Without a role every member matches.
    return [...(this.find(groupId)?.members ?? [])]
      .filter(([, member]) => role === undefined || member.role === role)
      .map(([userId]) => userId);
  }

  /** A group as one person sees it. */
  viewOf(groupId: string, userId: string): GroupDTO {
    // Checks no permission, so the caller has to know that this person may see the group.
    return this.view(this.groups.get(groupId), userId);
  }

  all(actor: UserDTO): GroupDTO[] {
    refuseUnless(actor.system_role === 'ADMIN', 403, 'Only administrators see all groups');
    return this.groups.all().map((group) => this.view(group, actor.user_id));
  }

  /**
   * Open to everybody, and it includes groups the actor is already in; actor_is_member tells them
   * apart.
   */
  open(actor: UserDTO): GroupDTO[] {
    return this.groups
      .all()
      .filter(({ allow_members_to_leave_and_join: isOpen }) => isOpen)
      .map((group) => this.view(group, actor.user_id));
  }

  get(actor: UserDTO, groupId: string): GroupDTO {
    const group = this.groups.get(groupId);
    refuseUnless(this.isVisible(group, actor), 403, 'You are not in this group');
    return this.view(group, actor.user_id);
  }

  /** Always the whole list: a cursor changes nothing. */
  listOf({ user_id: userId }: UserDTO): MyGroupsDTO {
    const { posts, readMarks, clock } = this.company;
    const memberships = this.ofMember(userId).map((group) => ({
      group: this.view(group, userId),
      user_role: group.members.get(userId)?.role ?? 'MEMBER',
      last_post_created_at: posts.lastCreatedAt(group.group_id),
      unread_count: readMarks.unreadCount(group.group_id, userId),
      settings: { muted: group.members.get(userId)?.muted ?? false },
    }));
    // Compares the other with the one, so the group with the latest post comes first. Groups
    // without posts count as an empty text and go last.
    return {
      group_memberships: memberships.sort((one, other) =>
        (other.last_post_created_at ?? '').localeCompare(one.last_post_created_at ?? ''),
      ),
      cursor: clock.timestamp(),
      newsfeed_is_unread: readMarks.isNewsFeedUnread(userId),
    };
  }

  /**
   * Starts from the users and not from the members, so that people outside can be listed with the
   * role null. The filter MEMBER, which is the default, keeps those with a role, ALL keeps both,
   * and any other value keeps those without one.
   */
  members(actor: UserDTO, groupId: string, query: URLSearchParams): GroupMembersPageDTO {
    const group = this.groups.get(groupId);
    refuseUnless(this.isVisible(group, actor), 403, 'You are not in this group');
    const filter = query.get('filter') ?? 'MEMBER';
    const people = this.company.users
      .present()
      .map((user) => ({ short_user: user, role: group.members.get(user.user_id)?.role ?? null }))
      .filter(({ role }) => filter === 'ALL' || (role !== null) === (filter === 'MEMBER'));
    // The text for each person holds name, department and both roles; join turns a missing
    // department or role into an empty text.
    const { entries, cursor } = pageOfPeople(people, query, ({ short_user: user, role }) =>
      [nameOf(user), user.user_profile.department, role, user.system_role].join(' '),
    );
    return { members: entries, cursor };
  }

  /** Whoever founds a group administers it. */
  create(actor: UserDTO, { member_role_can_publish, members, ...settings }: GroupCreationDTO): GroupDTO {
    refuseUnless(actor.system_role === 'ADMIN', 403, 'Only administrators create groups');
    // The given settings come first, so the fields below win over them. The group starts empty
    // because add fills it, which also sets the read marks and sends CREATE to the people.
    const group = this.groups.add({
      ...settings,
      group_id: randomUUID(),
      roles: { member: member_role_can_publish ? ['PUBLISH'] : [] },
      allow_members_to_leave_and_join: false,
      members: new Map(),
    });
    this.add(group, [{ user_id: actor.user_id, role: 'ADMIN' }, ...members]);
    return this.view(group, actor.user_id);
  }

  /** Moderators change what the group is called and looks like, administrators also what it can do. */
  change(actor: UserDTO, groupId: string, settings: GroupUpdateDTOV2): GroupDTO {
    const group = this.groups.get(groupId);
    const { name, description, avatar_id, ...features } = settings;
    // Clients may send the features along unchanged. A moderator who sends a new name and
    // hide_member_list as it already is passes; with the other value the whole change is refused.
    const areFeaturesKept = (Object.keys(features) as (keyof typeof features)[]).every(
      (feature) => features[feature] === group[feature],
    );
    refuseUnless(
      this.isManager(group, actor) || (areFeaturesKept && this.isModerator(group, actor)),
      403,
      'You may not change this group',
    );
    // An avatar that is left out is removed, not kept.
    Object.assign(group, { name, description, avatar_id: avatar_id ?? null, ...features });
    this.announce(group, 'UPDATE');
    return this.view(group, actor.user_id);
  }

  letMembersPublish(actor: UserDTO, groupId: string, canPublish: boolean): GroupDTO {
    const group = this.managed(actor, groupId);
    group.roles = { member: canPublish ? ['PUBLISH'] : [] };
    this.announce(group, 'UPDATE');
    return this.view(group, actor.user_id);
  }

  delete(actor: UserDTO, groupId: string): GroupDTO {
    const group = this.managed(actor, groupId);
    // Announced first, while the group is still stored. The object in hand keeps its members after
    // the deletion, so the view returned below still works.
    this.announce(group, 'DELETE');
    this.company.menuItems.changeMembers(groupId, () => this.groups.delete(groupId));
    return this.view(group, actor.user_id);
  }

  join(actor: UserDTO, groupId: string): void {
    const group = this.openToAll(groupId);
    // Adding a member again would reset the role to MEMBER and end the muting, so a second join
    // does nothing.
    if (!group.members.has(actor.user_id)) {
      this.add(group, [{ user_id: actor.user_id, role: 'MEMBER' }]);
    }
  }

  leave(actor: UserDTO, groupId: string): void {
    const group = this.openToAll(groupId);
    if (group.members.has(actor.user_id)) {
      this.remove(group, [actor.user_id]);
    }
  }

  /** Returns how many of the changes are done. */
  changeMembers(actor: UserDTO, groupId: string, wanted: UpdateGroupMemberDTO[]): number {
    const group = this.groups.get(groupId);
    const changes = wanted.slice(0, MOST_CHANGES);
    const isManager = this.isManager(group, actor);
    // Checks the whole list before anything is changed: one refused entry leaves the group as it
    // was.
    for (const { user_id: userId, key, role } of changes) {
      // Moderators may neither make somebody an administrator nor change one. A missing role
      // passes, as it becomes MEMBER below.
      const isAboutModerators =
        key === 'REPLACE' && role !== 'ADMIN' && group.members.get(userId)?.role !== 'ADMIN';
      refuseUnless(
        isManager || (isAboutModerators && this.isModerator(group, actor)),
        403,
        'You may not change these members',
      );
      // The result is not used: the call matters only if it throws, and then it stops the list in
      // time.
      this.company.users.get(userId);
    }

    // Sorted by who is a member before the call. Adding a member and replacing or deleting a
    // stranger drop out silently. If a list adds a stranger and also replaces the role, the
    // replacement is dropped and the role of the ADD stands.
    const known = changes.filter(({ user_id: userId }) => group.members.has(userId));
    const leaving = known.filter(({ key }) => key === 'DELETE').map(({ user_id: userId }) => userId);
    const joining = changes.filter((change) => change.key === 'ADD' && !known.includes(change));
    const staying = known.filter(({ key }) => key === 'REPLACE');
    // Even an empty list would send an UPDATE to the whole group, hence the two conditions.
    if (leaving.length) {
      this.remove(group, leaving);
    }
    if (joining.length) {
      this.add(group, joining);
    }
    for (const { user_id: userId, role = 'MEMBER' } of staying) {
      // Changes the entry in place, so muted keeps its value. Just the person concerned is told.
      Object.assign(group.members.get(userId) ?? {}, { role });
      this.announce(group, 'UPDATE', [userId]);
    }
    // Counts entries that had no effect too. Of 1500 wanted changes it returns 1000, and the
    // sender goes on with the last 500.
    return changes.length;
  }

  mute({ user_id: userId }: UserDTO, groupId: string, { muted }: UpdateGroupMemberSettingsDTO): void {
    const member = this.find(groupId)?.members.get(userId);
    refuseUnless(member, 403, 'You are not in this group');
    member.muted = muted;
    this.company.tell([userId], {
      type: 'GroupMemberSettingsDispatchDTO',
      action: 'UPDATE',
      entity: { group_id: groupId, member_settings: { muted } },
    });
  }

  /**
   * Expects people who are not in the group yet. The former members are noted before the change,
   * so nobody gets both messages: when a group of 5 gains one, the newcomer gets CREATE and the 5
   * get UPDATE, each with a member_count of 6.
   */
  private add(group: Group, people: { user_id: string; role?: GroupRoleDTO }[]): void {
    const former = [...group.members.keys()];
    this.company.menuItems.changeMembers(group.group_id, () => {
      for (const { user_id: userId, role = 'MEMBER' } of people) {
        group.members.set(userId, { role, muted: false });
        // Newcomers start with nothing unread, whatever was posted before.
        this.company.readMarks.markWholeGroup(group.group_id, userId);
      }
    });
    this.announce(
      group,
      'CREATE',
      people.map(({ user_id: userId }) => userId),
    );
    this.announce(group, 'UPDATE', former);
  }

  /**
   * When a group of 5 loses one, the DELETE still shows 5 members, and the UPDATE to the other 4
   * shows 4.
   */
  private remove(group: Group, userIds: string[]): void {
    this.announce(group, 'DELETE', userIds);
    this.company.menuItems.changeMembers(group.group_id, () =>
      userIds.forEach((userId) => group.members.delete(userId)),
    );
    this.announce(group, 'UPDATE');
  }

  /** Those who lose the group are told before, while they still have a role in it. */
  private announce(
    group: Group,
    action: RealTimeChangeKind,
    userIds: Iterable<string> = group.members.keys(),
  ): void {
    // The message is made for each person separately, because actor_is_member and the role differ.
    this.company.tell(userIds, (userId) => ({
      type: 'GroupWithRoleDTO',
      action,
      entity: {
        group: this.view(group, userId),
        user_id: userId,
        role: group.members.get(userId)?.role ?? 'MEMBER',
      },
    }));
  }

  /**
   * Takes the members out, so that the Map with everybody's role and muting is not sent along.
   */
  private view({ members, ...group }: Group, userId: string): GroupDTO {
    return { ...group, member_count: members.size, actor_is_member: members.has(userId) };
  }

  /**
   * Guards leaving as well as joining: nobody walks out of a closed group on their own.
   */
  private openToAll(groupId: string): Group {
    const group = this.groups.get(groupId);
    refuseUnless(group.allow_members_to_leave_and_join, 403, 'This group is closed');
    return group;
  }

  private managed(actor: UserDTO, groupId: string): Group {
    const group = this.groups.get(groupId);
    refuseUnless(this.isManager(group, actor), 403, 'You do not administer this group');
    return group;
  }

  private isVisible(group: Group, actor: UserDTO): boolean {
    return (
      group.allow_members_to_leave_and_join ||
      group.members.has(actor.user_id) ||
      this.isManager(group, actor)
    );
  }

  /**
   * System administrators manage every group, even those they are not in.
   */
  private isManager({ members }: Group, { user_id: userId, system_role: systemRole }: UserDTO): boolean {
    return systemRole === 'ADMIN' || members.get(userId)?.role === 'ADMIN';
  }

  /**
   * False for administrators, so callers ask isManager first.
   */
  private isModerator({ members }: Group, { user_id: userId }: UserDTO): boolean {
    return members.get(userId)?.role === 'MODERATOR';
  }
}
