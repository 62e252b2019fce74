import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Mention } from '@kavo/model/mentions/mention';

/** A message as it was written. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedMessage {
  chatId: string;
  /** Holds "@" and the user's id for each mention. */
  body: string;
  attachments: AttachmentFile[];
  mentions: Mention[];
  /** The id of the message that it answers. */
  quotedMessageId?: string;
  /** That one was pending too, so that this is its client id. */
  isQuotePending?: boolean;
  clientMessageId: string;
  actorId: string;
  /** In milliseconds since 1970. */
  timestamp: number;
}
