import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { toAttachment } from '../attachments/attachment.mapper';

/** Where the server keeps the files of a group's posts and comments. */
export function groupFilePath(groupId: string, fileId: string): string {
  return `groups/${encodeSegment(groupId)}/${encodeSegment(fileId)}`;
}

export function groupFileSrcSet(groupId: string, file: AttachmentFile): Attachment {
  return toAttachment(groupFilePath(groupId, file.id), file);
}
