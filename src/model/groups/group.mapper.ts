import {
  type GroupDTO,
  type GroupLastSeenDTO,
  type GroupMemberDTO,
  type GroupMemberRoleDTO,
  type GroupRoleDTO,
} from '@kavo/core-api/groups/groups.dto';
import { toAvatar } from '../attachments/src-set';
import { findKey } from '../find-key';
import { readCount, readId, readName } from '../read-field';
import { mapUser } from '../users/user.mapper';
import {
  type Group,
  type GroupLastSeen,
  type GroupMember,
  type GroupMemberRole,
  type GroupRole,
} from './group';

const groupRoles: Record<GroupRole, GroupRoleDTO> = {
  admin: 'ADMIN',
  moderator: 'MODERATOR',
  member: 'MEMBER',
};

export const groupAvatarSrcSet = toAvatar;

/** `muted` comes with the signed-in user's own list of groups only. */
export function fromGroupDto(dto: GroupDTO, muted?: boolean): Group {
  return {
    id: readId(dto.group_id),
    name: readName(dto.name),
    description: readName(dto.description),
    avatar: groupAvatarSrcSet(dto.avatar_id),
    memberCount: readCount(dto.member_count),
    memberCanPublish: dto.roles?.member?.includes('PUBLISH') ?? false,
    postInteractionFeaturesEnabled: dto.post_interaction_features_enabled,
    showDownloadButtonForMedia: dto.show_download_button_for_media,
    showDownloadButtonForPDF: dto.show_download_button_for_pdf,
    showGroupMembers: !dto.hide_member_list,
    showPostsInNewsfeed: dto.show_posts_in_newsfeed,
    allowMembersToLeaveAndJoin: dto.allow_members_to_leave_and_join,
    isMember: dto.actor_is_member,
    ...(muted !== undefined && { notificationOff: muted }),
  };
}

export function fromGroupMemberDto({ role, short_user }: GroupMemberDTO): GroupMember {
  return { ...mapUser(short_user), role: fromGroupRoleDto(role) };
}

export function fromGroupMemberRoleDto({ role, user_id }: GroupMemberRoleDTO): GroupMemberRole {
  return { role: fromGroupRoleDto(role), userId: user_id };
}

export function fromGroupLastSeenDto({ group_id, post_sequence_number }: GroupLastSeenDTO): GroupLastSeen {
  return { groupId: group_id, sequenceNumber: post_sequence_number };
}

export function fromGroupRoleDto(role: string | null | undefined): GroupRole | undefined {
  return findKey(groupRoles, role);
}

export function toGroupRoleDto(role: GroupRole | undefined): GroupRoleDTO {
  return groupRoles[role ?? 'member'];
}
