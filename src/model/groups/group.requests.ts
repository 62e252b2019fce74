import {
  type GroupCreationDTO,
  type GroupUpdateDTOV2,
  type UpdateGroupMemberDTO,
} from '@kavo/core-api/groups/groups.dto';
import { type Group, type GroupRole } from './group';
import { toGroupRoleDto } from './group.mapper';

export type GroupMemberUpdateType = 'ADD' | 'REPLACE' | 'DELETE';

export interface GroupMembersUpdate {
  members: { id: string; role?: GroupRole }[];
  updateType: GroupMemberUpdateType;
}

export function toGroupCreationDto(group: Partial<Group> & Pick<Group, 'name'>): GroupCreationDTO {
  return {
    name: group.name,
    description: group.description ?? '',
    avatar_id: group.avatar?.id,
    member_role_can_publish: group.memberCanPublish ?? true,
    members: [],
    post_interaction_features_enabled: group.postInteractionFeaturesEnabled ?? true,
    show_download_button_for_media: group.showDownloadButtonForMedia ?? true,
    show_download_button_for_pdf: group.showDownloadButtonForPDF ?? true,
    show_posts_in_newsfeed: group.showPostsInNewsfeed ?? true,
    hide_member_list: !(group.showGroupMembers ?? true),
  };
}

/** Members and their right to publish have requests of their own. */
export function toGroupUpdateDto(group: Group): GroupUpdateDTOV2 {
  return {
    name: group.name,
    description: group.description,
    avatar_id: group.avatar?.id,
    post_interaction_features_enabled: group.postInteractionFeaturesEnabled,
    show_download_button_for_media: group.showDownloadButtonForMedia,
    show_download_button_for_pdf: group.showDownloadButtonForPDF,
    show_posts_in_newsfeed: group.showPostsInNewsfeed,
    hide_member_list: !group.showGroupMembers,
    allow_members_to_leave_and_join: group.allowMembersToLeaveAndJoin,
  };
}

export function toGroupMembersUpdateDto({ members, updateType }: GroupMembersUpdate): UpdateGroupMemberDTO[] {
  switch (updateType) {
    case 'ADD':
      return members.map(({ id }) => ({ user_id: id, key: 'ADD', role: 'MEMBER' }));
    case 'REPLACE':
      return members.map(({ id, role }) => ({ user_id: id, key: 'REPLACE', role: toGroupRoleDto(role) }));
    case 'DELETE':
      return members.map(({ id }) => ({ user_id: id, key: 'DELETE' }));
    default:
      return [];
  }
}
