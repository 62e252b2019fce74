import { type CalendarEventDetailsDTO } from './calendars/calendars.dto';
import {
  type ChatDTO,
  type ChatMemberSettingsDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type LastSeenDTO,
  type MessageDTO,
} from './chats/chats.dto';
import { type CommentDTO } from './comment.dto';
import {
  type GroupDTO,
  type GroupLastSeenDTO,
  type GroupMemberRoleDTO,
  type GroupMemberSettingsDTO,
} from './groups/groups.dto';
import { type PostDTO, type SurveyChoiceUpdateDTO } from './groups/posts.dto';
import { type MenuItemDTO } from './menu-items/menu-items.dto';
import { type ReactionCountDTO, type ReactionTypeCoreApiModel } from './reaction.dto';
import { type DistributedTaskDTO, type ReceivedTaskDTO } from './tasks/tasks.dto';
import { type UserDTO } from './users/users.dto';

/** The role is that of the named user, who need not be the one who is signed in. */
export interface GroupWithRoleDTO extends GroupMemberRoleDTO {
  group: GroupDTO;
}

export interface GroupMemberSettingsDispatchDTO {
  group_id: string;
  member_settings: GroupMemberSettingsDTO;
}

export interface PostWithShortAuthorDTO {
  post: PostDTO;
  author: UserDTO;
}

export interface PostSurveyChoiceSetUpdateDTO {
  post_id: string;
  choice_updates: SurveyChoiceUpdateDTO[];
}

export interface ReadPostSeenCountResponseDTO {
  post_id: string;
  count: number;
}

export interface PostCommentWithShortAuthorDTO {
  comment_dto: CommentDTO;
  short_user_dto: UserDTO;
}

export interface MessageWithShortAuthorDTO {
  message_dto: MessageDTO;
  short_user_dto: UserDTO;
}

export interface ChatMemberSettingsDispatchDTO {
  chat_id: string;
  member_settings: ChatMemberSettingsDTO;
}

export interface MenuItemIdDTO {
  menu_item_id: string;
}

export interface ActivitiesUnreadDTO {
  unread: boolean;
}

/** Somebody reacted to something or took the reaction back. */
export interface ReactionUpdateDTO {
  /** All counts after the change. */
  reaction_count_dto_list: ReactionCountDTO[];
  reacting_user_id: string;
  reaction_type: ReactionTypeCoreApiModel;
}

export interface PostReactionUpdateDTO extends ReactionUpdateDTO {
  post_id: string;
}

/** Of a comment on a post. */
export interface CommentReactionUpdateDTO extends ReactionUpdateDTO {
  comment_id: string;
}

export interface TaskCommentReactionUpdateDTO extends ReactionUpdateDTO {
  task_comment_id: string;
}

export interface MessageReactionUpdateDTO extends ReactionUpdateDTO {
  message_id: string;
  chat_id: string;
}

/** What a live update may be about, by the name that it travels under. */
export interface RealTimeEntities {
  UserDTO: UserDTO;
  GroupWithRoleDTO: GroupWithRoleDTO;
  PostDTO: PostDTO;
  PostWithShortAuthorDTO: PostWithShortAuthorDTO;
  PostSurveyChoiceSetUpdateDTO: PostSurveyChoiceSetUpdateDTO;
  MessageWithShortAuthorDTO: MessageWithShortAuthorDTO;
  ChatDTO: ChatDTO;
  MenuItemDTO: MenuItemDTO;
  MenuItemIdDTO: MenuItemIdDTO;
  ChatWithMembersDTO: ChatWithMembersDTO;
  ChatOverviewDTO: ChatOverviewDTO;
  PostCommentWithShortAuthorDTO: PostCommentWithShortAuthorDTO;
  TaskCommentDTO: CommentDTO;
  LastSeenDTO: LastSeenDTO;
  GroupLastSeenDTO: GroupLastSeenDTO;
  ActivitiesUnreadDTO: ActivitiesUnreadDTO;
  ChatMemberSettingsDispatchDTO: ChatMemberSettingsDispatchDTO;
  GroupMemberSettingsDispatchDTO: GroupMemberSettingsDispatchDTO;
  CommentReactionUpdateDTO: CommentReactionUpdateDTO;
  MessageReactionUpdateDTO: MessageReactionUpdateDTO;
  PostReactionUpdateDTO: PostReactionUpdateDTO;
  DistributedTaskDTO: DistributedTaskDTO;
  ReceivedTaskDTO: ReceivedTaskDTO;
  CalendarEventDetailsDTO: CalendarEventDetailsDTO;
  ReadPostSeenCountResponseDTO: ReadPostSeenCountResponseDTO;
  TaskCommentReactionUpdateDTO: TaskCommentReactionUpdateDTO;
}

export type RealTimeDtoType = keyof RealTimeEntities;

export type RealTimeChangeKind = 'CREATE' | 'UPDATE' | 'DELETE';

/** One message of the live channel. */
export type RealTimeUpdate = {
  [Type in RealTimeDtoType]: { type: Type; action: RealTimeChangeKind; entity: RealTimeEntities[Type] };
}[RealTimeDtoType];
