import { splitAttachments } from '@kavo/model/attachments/attachment';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';

const CHARACTER = 7.5;
const LINE = 22;
const BUBBLE = 38;
const PICTURE = 200;
const FILE = 72;
const QUOTE = 70;
const DAY = 44;

type Message = Pick<ThreadComment, 'body' | 'attachments' | 'reactions'> &
  Partial<Pick<ChatMessage & ThreadComment, 'quotedMessage' | 'hasSeparator'>>;

/** Estimates how high a message or comment will be that was never drawn. */
export function messageHeight(message: Message, width: number): number {
  const { body, attachments, quotedMessage, hasSeparator, reactions } = message;
  const { media, pdfs, documents } = splitAttachments(attachments);
  const lines = Math.ceil((body.length * CHARACTER) / Math.max(200, 0.8 * width));
  return (
    4 +
    (body ? BUBBLE + (lines - 1) * LINE : 0) +
    media.length * PICTURE +
    (pdfs.length + documents.length) * FILE +
    (quotedMessage ? QUOTE : 0) +
    (hasSeparator ? DAY : 0) +
    (reactions.length ? LINE : 0)
  );
}
