import { type CursorDTO } from '../cursor.dto';
import { type MentionDTO } from '../mention.dto';
import { type ReactionTypeCoreApiModel } from '../reaction.dto';

export interface UserDTO {
  user_id: string;
  first_name?: string | null;
  last_name?: string | null;
  email?: string;
  system_role?: 'ADMIN' | 'USER';
  user_profile: UserProfileDTO;
  last_modified: string;
  can_interact_with_this_user?: boolean;
  current_absence?: CurrentAbsenceDTO | LegacyCurrentAbsenceDTO | null;
  login_status?: 'ALREADY_LOGGED_IN' | 'NEVER_LOGGED_IN';
  deleted?: boolean;
}

export interface UserProfileDTO {
  department?: string | null;
  job_title?: string | null;
  location?: string | null;
  phone_number?: string | null;
  mobile_number?: string | null;
  about_me_text?: string | null;
  /** The file id of the avatar. */
  profile_picture?: string | null;
}

/** Replaces the whole profile. */
export type UpdateUserProfileDTO = UserProfileDTO;

export interface UserCreationDTO {
  first_name: string;
  last_name: string;
  email: string;
  system_role?: 'ADMIN' | 'USER';
  user_profile?: UserProfileDTO;
}

export interface UsersPageDTO {
  users: UserDTO[];
  cursor: CursorDTO;
}

/** When each known user last changed, in whole seconds since 1970; 0 asks for a user that is not known yet. */
export type ShortProfilesRequestDTO = Record<string, number>;

export interface ShortProfilesDTO {
  users: UserDTO[];
  deleted_user_ids: string[];
}

/** One of the users who reacted to something. */
export interface UserReactionDTO {
  short_user: UserDTO;
  reaction_type: ReactionTypeCoreApiModel;
}

export interface UserReactionsPageDTO {
  users: UserReactionDTO[];
  cursor: CursorDTO;
}

export interface WriteAbsenceDTO {
  start_date_time: string | null;
  end_date_time: string;
  description: string | null;
  mentions: MentionDTO[];
}

export interface AbsenceDTO {
  id: string;
  start_date_time: string;
  end_date_time: string;
  description: string;
  mentions?: MentionDTO[];
}

export type CurrentAbsenceDTO = Omit<AbsenceDTO, 'id'>;

/** How servers of an earlier version tell an absence. */
interface LegacyCurrentAbsenceDTO {
  absent_until: string;
}

export interface PostBookmark {
  post_id: string;
  group_id: string;
}

export interface NotificationDeviceCreationDTO {
  /** The push token of the device. */
  notification_token: string;
  /** Positive east of UTC. */
  timezone_offset_in_minutes: number;
  mobile: boolean;
  browser: string;
  browser_version: string;
  os: string;
  os_version: string;
  device: string;
}
