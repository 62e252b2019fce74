/*
 * Maps chats, members and roles between the server's form and the app's. The chat mappers build on
 * each other: fromChatDto gives a chat without members or messages, fromChatWithMembersDto adds
 * the members, fromChatOverviewDto the latest message and settings, and fromChatListEntryDto
 * corrects what a list entry knows better. Each step spreads the former result first, so its own
 * fields win.
 */
import {
  type ChatDTO,
  type ChatMemberDTO,
  type ChatMemberRoleDTO,
  type ChatMemberUserDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type LastSeenDTO,
} from '@kavo/core-api/chats/chats.dto';
import { toAvatar } from '../attachments/src-set';
import { findKey } from '../find-key';
import { readPart, readParts } from '../read-all';
import { parseDate, readCount, readId, readName, readOptionalText } from '../read-field';
import { mapUser } from '../users/user.mapper';
import {
  type Chat,
  type ChatLastSeen,
  type ChatMember,
  type ChatMemberRole,
  type ChatMemberUser,
} from './chat';
import { fromMessageDto } from './chat-message.mapper';

/**
 * Read by key on the way to the server and searched by value on the way back. The Record type
 * demands an entry for each role of the app.
 */
const memberRoles: Record<ChatMemberRole, ChatMemberRoleDTO> = { admin: 'ADMIN', user: 'MEMBER' };

export const toChatAvatar = toAvatar;

/** An entry of the chat list. What somebody wrote who has left since no longer counts as unread. */
export function fromChatListEntryDto(dto: ChatOverviewDTO): Chat {
  const chat = fromChatOverviewDto(dto);
  const { latestMessage } = chat;
  // One deleted member is enough, but in private chats only: a group keeps its unread count when
  // somebody leaves.
  const isAbandoned = chat.isPrivate && chat.members.some(({ deleted }) => deleted);
  // These fields must follow the spread to replace its values. A chat updated on 1 March with a
  // latest message of 2 March sorts by 2 March; without a message there is nothing older to load,
  // so hasMore turns false.
  return {
    ...chat,
    updatedAtForSort: latestMessage?.createdAt ?? chat.updatedAtForSort,
    unreadCount: isAbandoned ? 0 : chat.unreadCount,
    hasMore: !!latestMessage,
  };
}

/** The same as a live update brings it, which tells nothing of older messages. */
export function fromChatOverviewDto(dto: ChatOverviewDTO): Chat {
  const latestMessage = readPart(dto.latest_message, fromMessageDto);
  // The latest message is also the first one held, and `before` is its number. Without settings
  // the chat is neither muted nor archived.
  return {
    ...fromChatWithMembersDto(dto),
    unreadCount: readCount(dto.unread_count),
    chatMessages: latestMessage ? [latestMessage] : [],
    latestMessage,
    before: latestMessage?.sequenceNumber,
    hasMore: true,
    notificationOff: dto.settings?.muted ?? false,
    isArchived: dto.settings?.archived ?? false,
  };
}

export function fromChatWithMembersDto({ chat, members }: ChatWithMembersDTO): Chat {
  return { ...fromChatDto(chat), members: readParts(members, fromChatMembershipDto) };
}

export function fromChatDto(dto: ChatDTO): Chat {
  // A date that cannot be parsed sorts as 0, behind the chats with a later time. The empty lists
  // and the count of 0 are there for the callers to replace.
  return {
    id: readId(dto.chat_id),
    title: readOptionalText(dto.title, readName),
    avatar: toChatAvatar(dto.avatar_id),
    isPrivate: dto.private_chat,
    createdAt: dto.created_at,
    updatedAt: dto.updated_at,
    updatedAtForSort: parseDate(dto.updated_at)?.getTime() ?? 0,
    unreadCount: 0,
    chatMessages: [],
    members: [],
  };
}

export function fromChatLastSeenDto({ chat_id, message_sequence_number }: LastSeenDTO): ChatLastSeen {
  return { id: chat_id, lastSequenceNumber: message_sequence_number };
}

/**
 * The default covers a DTO that leaves `deleted` out: such a member counts as present.
 */
export function fromChatMembershipDto({ user_id, role, deleted = false }: ChatMemberDTO): ChatMember {
  return { memberId: readId(user_id), role: toChatMemberRole(role), deleted };
}

export function fromChatMemberDto({ short_user, role }: ChatMemberUserDTO): ChatMemberUser {
  return { ...mapUser(short_user), role: toChatMemberRole(role) };
}

export function toChatMemberRole(role: string | null | undefined): ChatMemberRole | undefined {
  return findKey(memberRoles, role);
}

export function toChatMemberRoleDto(role: ChatMemberRole): ChatMemberRoleDTO {
  return memberRoles[role];
}
