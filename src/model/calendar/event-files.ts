import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { toAttachment } from '../attachments/attachment.mapper';

/** Where the server keeps the files of an appointment. */
export function eventFilePath(eventId: string, fileId: string): string {
  return `events/${encodeSegment(eventId)}/${encodeSegment(fileId)}`;
}

export function toEventAttachment(eventId: string, file: AttachmentFile): Attachment {
  return toAttachment(eventFilePath(eventId, file.id), file);
}
