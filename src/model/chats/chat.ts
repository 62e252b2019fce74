import { type SrcSetImage } from '../attachments/src-set';
import { type NormalUser } from '../users/user';
import { type ChatMessage } from './chat-message';

export type ChatMemberRole = 'admin' | 'user';

export interface ChatMember {
  memberId: string;
  role?: ChatMemberRole;
  /** Whether the user has left the directory. */
  deleted: boolean;
}

/** A user in a list of a chat's members; without a role in lists that also hold others. */
export type ChatMemberUser = NormalUser & { role?: ChatMemberRole };

/** A private chat of two or a group chat. */
export interface Chat {
  id: string;
  /** Group chats carry one. */
  title?: string | null;
  avatar?: SrcSetImage;
  isPrivate: boolean;
  /** ISO 8601 texts. */
  createdAt: string;
  updatedAt: string;
  /** In milliseconds since 1970; the chat list begins with the latest. */
  updatedAtForSort: number;
  unreadCount: number;
  /** What is held of them, each once: the numbered ones in rising order, then the pending ones as they were sent. */
  chatMessages: ChatMessage[];
  /** The last of them. */
  latestMessage?: ChatMessage;
  /** The highest number that the signed-in user is known to have seen since the page was loaded. */
  seenUpTo?: number;
  /**
   * They have written on another device, where they have usually read the messages before that. Until the server tells, or they
   * look here, that is only a guess.
   */
  isReadAssumed?: boolean;
  members: ChatMember[];
  /** The sequence number of the latest message. */
  before?: number;
  /** Whether the server has older messages. */
  hasMore?: boolean;
  /** Whether the signed-in user muted the chat. */
  notificationOff?: boolean;
  isArchived?: boolean;
}

/** How far the signed-in user has read in a chat. */
export interface ChatLastSeen {
  id: string;
  lastSequenceNumber: number;
}

export function isPrivateChat(chat: Chat | null | undefined): boolean {
  return chat?.isPrivate === true;
}

export function isGroupChat(chat: Chat | null | undefined): boolean {
  return chat?.isPrivate === false;
}

/** Whoever has left the company looks after nothing any more. */
export function chatAdmins({ members }: Pick<Chat, 'members'>): ChatMember[] {
  return members.filter(({ role, deleted }) => role === 'admin' && !deleted);
}

/** Whose name its row in the list of chats needs. */
export function personInRow(chat: Chat, userId: string): string | null | undefined {
  return chat.isPrivate ? chatPartnerId(chat.members, userId) : chat.latestMessage?.authorId;
}

/** The other one in a private chat, as seen by a user. */
export function chatPartnerId(
  members: readonly ChatMember[] | null | undefined,
  userId: string,
): string | null {
  const partner = members && members.length > 1 && members.find(({ memberId }) => memberId !== userId);
  return partner ? partner.memberId : null;
}
