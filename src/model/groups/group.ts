import { type SrcSetImage } from '../attachments/src-set';
import { type NormalUser } from '../users/user';

export type GroupRole = 'admin' | 'moderator' | 'member';

export interface GroupPermissions {
  publish: boolean;
  editGroupInfo: boolean;
  /** Also manage what others have posted. */
  manageContent: boolean;
  manageModerators: boolean;
  manageMembers: boolean;
  manageGroup: boolean;
  manageAdmins: boolean;
}

/** How the signed-in user stands in a group; both are missing for somebody without a role there. */
export interface GroupActor {
  role?: GroupRole;
  can?: GroupPermissions;
}

/** A place where posts are written. */
export interface Group {
  id: string;
  name: string;
  description: string;
  avatar?: SrcSetImage;
  memberCount: number;
  memberCanPublish: boolean;
  /** Whether the signed-in user muted the group. */
  notificationOff?: boolean;
  postInteractionFeaturesEnabled: boolean;
  showDownloadButtonForMedia: boolean;
  showDownloadButtonForPDF: boolean;
  showGroupMembers: boolean;
  showPostsInNewsfeed: boolean;
  allowMembersToLeaveAndJoin: boolean;
  isMember: boolean;
  actor?: GroupActor;
  /** When the newest post was written; the beginning of 1970 where there is none. */
  sortIndex?: Date;
  unreadCount?: number;
  /** There only once somebody asked for them. */
  members?: GroupMember[];
}

/** A user in a list of a group's members; without a role in lists that also hold others. */
export type GroupMember = NormalUser & { role?: GroupRole };

export interface GroupMemberRole {
  role?: GroupRole;
  userId: string;
}

/** How far the signed-in user has read in a group. */
export interface GroupLastSeen {
  groupId: string;
  sequenceNumber: number;
}

export function withGroupActor(group: Group, role: GroupRole | undefined): Group {
  return { ...group, actor: { role, can: groupPermissionsOf(role, group) } };
}

/** A group that already has a place in the order or a count of unread posts keeps it. */
export function withGroupSortIndex(sortIndex: Date, unreadCount: number, group: Group): Group {
  return {
    ...group,
    sortIndex: group.sortIndex ?? sortIndex,
    unreadCount: group.unreadCount ?? unreadCount,
  };
}

export function groupPermissionsOf(
  role: GroupRole | undefined,
  { memberCanPublish }: Pick<Group, 'memberCanPublish'>,
): GroupPermissions | undefined {
  switch (role) {
    case 'admin':
      return adminPermissions;
    case 'moderator':
      return moderatorPermissions;
    case 'member':
      return memberPermissions(memberCanPublish);
    default:
      return undefined;
  }
}

export const adminPermissions: GroupPermissions = {
  publish: true,
  editGroupInfo: true,
  manageContent: true,
  manageModerators: true,
  manageMembers: true,
  manageGroup: true,
  manageAdmins: true,
};

export const moderatorPermissions: GroupPermissions = {
  ...adminPermissions,
  manageMembers: false,
  manageGroup: false,
  manageAdmins: false,
};

export const memberPermissions = (publish: boolean): GroupPermissions => ({
  publish,
  editGroupInfo: false,
  manageContent: false,
  manageModerators: false,
  manageMembers: false,
  manageGroup: false,
  manageAdmins: false,
});
