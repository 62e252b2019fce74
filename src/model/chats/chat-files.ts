/*
 * Builds the path of a chat's file from both ids, each encoded by itself, and maps a file to an
 * attachment that is found under this path.
 */
import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { toAttachment } from '../attachments/attachment.mapper';

/** Where the server keeps the files of a chat's messages. */
export function chatMediaPath(chatId: string, fileId: string): string {
  return `chats/${encodeSegment(chatId)}/${encodeSegment(fileId)}`;
}

export function toChatAttachment(chatId: string, file: AttachmentFile): Attachment {
  return toAttachment(chatMediaPath(chatId, file.id), file);
}
