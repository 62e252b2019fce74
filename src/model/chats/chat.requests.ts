/*
 * Shapes what somebody entered into the bodies that the server expects for opening chats, sending
 * messages and changing members. Nothing is sent from here. Changes of members share one DTO,
 * whose `key` tells adding, replacing and deleting apart, and are lists even for a single member.
 */
import {
  type ChatCreationDTO,
  type CreateChatMessageDTO,
  type UpdateChatMemberDTO,
} from '@kavo/core-api/chats/chats.dto';
import { getDeviceLanguage } from '@kavo/platform/device/device-language';
import { type AttachmentFile } from '../attachments/attachment';
import { toAttachmentDTOs } from '../attachments/attachment.mapper';
import { type Mention } from '../mentions/mention';
import { type ChatMemberRole } from './chat';
import { toChatMemberRoleDto } from './chat.mapper';

/** What somebody entered to open a group chat; the signed-in user is a member anyway. */
export interface GroupChatInput {
  title: string;
  /** The file id of the picture. */
  avatarId?: string | null;
  memberIds: readonly string[];
}

/** What somebody entered to send a message. */
interface ChatMessageInput {
  body: string;
  /**
   * Sent as client_content_id. The message that comes back carries it too, and mergeMessages finds
   * the pending copy by it.
   */
  clientMessageId: string;
  attachments: readonly AttachmentFile[];
  mentions?: readonly Mention[];
  quotedMessageId?: string;
}

export function toPrivateChatCreationDto(userId: string): ChatCreationDTO {
  return { private_chat: true, members: newMembers([userId]) };
}

/**
 * Title and picture pass through as entered, so an avatarId of null stays null and a missing one
 * stays undefined.
 */
export function toGroupChatCreationDto({ title, avatarId, memberIds }: GroupChatInput): ChatCreationDTO {
  return { title, private_chat: false, avatar_id: avatarId, members: newMembers(memberIds) };
}

/**
 * Of a mention only the user's id is sent. Without mentions the list is empty rather than missing.
 */
export function toChatMessageCreationDto(input: ChatMessageInput): CreateChatMessageDTO {
  return {
    body: input.body,
    client_content_id: input.clientMessageId,
    attachments: toAttachmentDTOs(input.attachments),
    mentions: (input.mentions ?? []).map(({ id }) => ({ mentioned_user_id: id })),
    device_language: getDeviceLanguage(),
    quoted_message_id: input.quotedMessageId,
  };
}

/**
 * New members join as 'MEMBER'; making one an admin takes a separate change of role.
 */
export function toChatMembersAddDto({ memberIds }: { memberIds: readonly string[] }): UpdateChatMemberDTO[] {
  return memberIds.map((id) => ({ user_id: id, key: 'ADD', role: 'MEMBER' }));
}

export function toChatMemberRoleUpdateDto(change: {
  memberId: string;
  role: ChatMemberRole;
}): UpdateChatMemberDTO[] {
  return [{ user_id: change.memberId, key: 'REPLACE', role: toChatMemberRoleDto(change.role) }];
}

/**
 * Needs no role, as the entry is found by the user's id. An empty list of ids gives an empty list
 * of changes.
 */
export function toChatMembersRemoveDto({
  memberIds,
}: {
  memberIds: readonly string[];
}): UpdateChatMemberDTO[] {
  return memberIds.map((id) => ({ user_id: id, key: 'DELETE' }));
}

/**
 * Whoever is named when a chat is opened starts as an ordinary member, in private and group chats
 * alike.
 */
const newMembers = (userIds: readonly string[]): ChatCreationDTO['members'] =>
  userIds.map((id) => ({ user_id: id, role: 'MEMBER', deleted: false }));
