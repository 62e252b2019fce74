import { type AttachmentFile } from '../attachments/attachment';
import { toChatAttachment } from './chat-files';
import { type ChatMessage } from './chat-message';

/** A message as somebody has just written it. */
interface PendingChatMessageInput extends Pick<
  ChatMessage,
  | 'chatId'
  | 'authorId'
  | 'createdAt'
  | 'updatedAt'
  | 'sequenceNumber'
  | 'reactions'
  | 'mentions'
  | 'quotedMessage'
> {
  clientMessageId: string;
  rawBody: string;
  attachments: AttachmentFile[];
}

/** What is shown of a new message until the server has taken it. */
export function pendingChatMessage(input: PendingChatMessageInput): ChatMessage {
  const { rawBody, attachments, ...message } = input;
  return {
    ...message,
    id: message.clientMessageId,
    body: rawBody,
    attachments: attachments.map((file) => toChatAttachment(message.chatId, file)),
    pending: true,
    deleted: false,
  };
}
