import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Mention } from '@kavo/model/mentions/mention';

/** A message as it was written. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedMessage {
  chatId: string;
  /** Holds "@" and the user's id for each mention. */
  body: string;
  attachments: AttachmentFile[];
  mentions: Mention[];
  /** The message that it answers; its client id while that one is on its way too. */
  quotedMessageId?: string;
  clientMessageId: string;
  actorId: string;
  /** In milliseconds since 1970. */
  timestamp: number;
}
