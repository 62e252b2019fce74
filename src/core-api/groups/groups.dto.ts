import { type CursorDTO } from '../cursor.dto';
import { type UserDTO } from '../users/users.dto';

export interface GroupDTO {
  group_id: string;
  name: string;
  description: string;
  avatar_id?: string | null;
  /** What ordinary members may do. */
  roles: { member: string[] };
  member_count: number;
  /** Whether posts can be commented and reacted to. */
  post_interaction_features_enabled: boolean;
  show_download_button_for_media: boolean;
  show_download_button_for_pdf: boolean;
  hide_member_list: boolean;
  show_posts_in_newsfeed: boolean;
  allow_members_to_leave_and_join: boolean;
  /** Whether the signed-in user is a member. */
  actor_is_member: boolean;
}

export type GroupRoleDTO = 'ADMIN' | 'MODERATOR' | 'MEMBER';

export interface GroupMemberSettingsDTO {
  muted: boolean;
}

/** A group of the signed-in user with the user's own standing in it. */
export interface GroupMembershipDTO {
  group: GroupDTO;
  user_role: GroupRoleDTO;
  last_post_created_at: string | null;
  unread_count: number;
  settings: GroupMemberSettingsDTO;
}

export interface MyGroupsDTO {
  group_memberships: GroupMembershipDTO[];
  /** Goes back to the server with the next request. */
  cursor?: string | null;
  newsfeed_is_unread: boolean;
}

export interface GroupMemberRoleDTO {
  user_id: string;
  role: GroupRoleDTO;
}

/** A user found among the members, or among all users: those who are not members have no role. */
export interface GroupMemberDTO {
  role?: GroupRoleDTO | null;
  short_user: UserDTO;
}

export interface GroupMembersPageDTO {
  members: GroupMemberDTO[];
  cursor: CursorDTO;
}

/** What is added to a group is sent with it, too, unless it is named here. */
export type GroupUpdateDTOV2 = Omit<
  GroupDTO,
  'group_id' | 'avatar_id' | 'roles' | 'member_count' | 'actor_is_member'
> & { avatar_id?: string };

export interface GroupCreationDTO extends Omit<GroupUpdateDTOV2, 'allow_members_to_leave_and_join'> {
  member_role_can_publish: boolean;
  members: GroupMemberRoleDTO[];
}

export type GroupUpdateDTOV3 = GroupUpdateDTOV2;

export interface UpdateGroupMemberDTO {
  user_id: string;
  key: 'ADD' | 'REPLACE' | 'DELETE';
  role?: GroupRoleDTO;
}

export type UpdateGroupMemberSettingsDTO = GroupMemberSettingsDTO;

export interface UpdateGroupLastSeenDTO {
  post_sequence_number: number;
}

export interface GroupLastSeenDTO extends UpdateGroupLastSeenDTO {
  group_id: string;
}
