import { type Chat } from '@kavo/model/chats/chat';

/** With whom one talks. A partner whom the directory does not hold has no name. */
export type InboxInfo =
  | { kind: 'multi'; chatId: string; name?: string | null }
  | { kind: 'private'; userId: string | null; name?: string | null };

/** What was written last, and by whom. */
export type LastMessagePreview =
  | { kind: 'notExisting' }
  | { kind: 'deleted' }
  | { kind: 'byActor'; previewText: string }
  | { kind: 'byOther'; previewText: string; authorName?: string | null }
  /** Also by somebody who is still being looked up. */
  | { kind: 'byDeleted'; previewText: string; isUnknown: boolean };

/** One row of the inbox. */
export interface InboxItem {
  id: string;
  info: InboxInfo;
  unreadCount: number;
  timestamp: Date;
  lastMessage: LastMessagePreview;
  /** Only group chats can be muted. */
  notificationOff: boolean;
  /** Hidden until something new is written in it. */
  isArchived?: boolean;
  chat: Chat;
}
