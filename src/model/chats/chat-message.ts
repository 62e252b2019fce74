import { type Attachment } from '../attachments/attachment';
import { type Mention } from '../mentions/mention';
import { type ReactionCount } from '../reactions';
import { type Translation } from '../translation';

export interface ChatMessage {
  /** Until the server has taken the message, its `clientMessageId`. */
  id: string;
  chatId: string;
  authorId: string;
  clientMessageId?: string;
  /** Holds "@" and the user's id for each mention. */
  body: string;
  /** The place in the chat, without gaps; a pending message may have none yet. */
  sequenceNumber?: number;
  attachments: Attachment[];
  /** In milliseconds since 1970. */
  createdAt: number;
  updatedAt: number;
  pending: boolean;
  /** The text of a deleted message remains, but is not shown. */
  deleted: boolean;
  reactions: ReactionCount[];
  mentions: Mention[];
  /** As the server detected it. */
  language?: string | null;
  quotedMessage: QuotedMessage | null;
  translation?: Translation;
}

/** What is shown of a message that another one answers. */
export interface QuotedMessage {
  id: string;
  authorId: string;
  sequenceNumber?: number;
  body: string;
  firstAttachment: Attachment | null;
  deleted: boolean;
  mentions: Mention[];
}

export function toQuotedMessage(message: ChatMessage): QuotedMessage {
  const { id, authorId, sequenceNumber, body, attachments, deleted, mentions } = message;
  return { id, authorId, sequenceNumber, body, firstAttachment: attachments[0] ?? null, deleted, mentions };
}

/** A copy to lay over the held message, which keeps what the copy does not name. */
export function asDeletedChatMessage(message: ChatMessage): ChatMessage {
  return withDeletion(message, true);
}

export function asRestoredChatMessage(message: ChatMessage): ChatMessage {
  return withDeletion(message, false);
}

function withDeletion(message: ChatMessage, deleted: boolean): ChatMessage {
  return {
    id: message.id,
    chatId: message.chatId,
    authorId: message.authorId,
    body: message.body,
    sequenceNumber: message.sequenceNumber,
    attachments: message.attachments,
    createdAt: message.createdAt,
    updatedAt: message.updatedAt,
    pending: message.pending,
    deleted,
    reactions: message.reactions,
    mentions: message.mentions,
    quotedMessage: message.quotedMessage,
  };
}
