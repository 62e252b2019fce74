import { type AttachmentDTO } from '../attachment.dto';
import { type CursorDTO } from '../cursor.dto';
import { type LanguageCoreApiModel } from '../language.dto';
import { type MentionDTO } from '../mention.dto';
import { type ReactionCountDTO } from '../reaction.dto';
import { type TranslationDTO } from '../translation.dto';
import { type UserDTO } from '../users/users.dto';

export interface ChatDTO {
  chat_id: string;
  title?: string | null;
  avatar_id?: string | null;
  /** Between two users. */
  private_chat: boolean;
  created_at: string;
  updated_at: string;
}

export type ChatMemberRoleDTO = 'MEMBER' | 'ADMIN';

export interface ChatMemberDTO {
  user_id: string;
  role?: ChatMemberRoleDTO | null;
  /** Whether the user has left the company. */
  deleted?: boolean;
}

export interface ChatMemberSettingsDTO {
  muted: boolean;
  archived: boolean;
}

export interface ChatWithMembersDTO {
  chat: ChatDTO;
  members: ChatMemberDTO[];
}

/** A chat as the signed-in user sees it in the list. */
export interface ChatOverviewDTO extends ChatWithMembersDTO {
  settings?: ChatMemberSettingsDTO;
  unread_count: number;
  latest_message?: MessageDTO | null;
}

export interface MessageDTO {
  message_id: string;
  chat_id: string;
  author_id: string;
  client_content_id: string;
  /** A mention stands in it as an at-sign followed by the user's id. */
  body: string;
  /** Consecutive messages of a chat differ by exactly 1. */
  sequence_number: number;
  attachments: AttachmentDTO[];
  created_at: string;
  deleted: boolean;
  reactions: ReactionCountDTO[];
  mentions: MentionDTO[];
  language?: LanguageCoreApiModel | null;
  quoted_message?: QuotedMessageDTO | null;
}

export interface QuotedMessageDTO {
  message_id: string;
  author_id: string;
  sequence_number: number;
  body: string;
  first_attachment?: AttachmentDTO | null;
  deleted: boolean;
  mentions: MentionDTO[];
}

export interface MessagesPageDTO {
  messages: MessageDTO[];
  cursor: CursorDTO;
}

export interface MessageTranslationDTO extends TranslationDTO {
  translated_body?: string;
}

/** A user found among the members, or among all users: those who are not members have no role. */
export interface ChatMemberUserDTO {
  role?: ChatMemberRoleDTO | null;
  short_user: UserDTO;
}

export interface ChatMembersPageDTO {
  members: ChatMemberUserDTO[];
  cursor: CursorDTO;
}

/** A private chat lists only the other user. */
export interface ChatCreationDTO {
  private_chat: boolean;
  members: Required<ChatMemberDTO>[];
  title?: string;
  avatar_id?: string | null;
}

export interface UpdatedChatDTO {
  title?: string;
  avatar_id?: string | null;
}

export interface UpdateChatMemberDTO {
  user_id: string;
  key: 'ADD' | 'REPLACE' | 'DELETE';
  role?: ChatMemberRoleDTO;
}

export type UpdateChatMemberSettingsDTO = Partial<ChatMemberSettingsDTO>;

export interface UpdateLastSeenDTO {
  message_sequence_number: number;
}

export interface LastSeenDTO extends UpdateLastSeenDTO {
  chat_id: string;
}

export interface CreateChatMessageDTO {
  body: string;
  client_content_id: string;
  attachments: AttachmentDTO[];
  mentions: Pick<MentionDTO, 'mentioned_user_id'>[];
  device_language: string;
  quoted_message_id?: string;
}
