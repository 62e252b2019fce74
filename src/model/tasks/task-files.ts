import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type AttachmentDTO } from '@kavo/core-api/attachment.dto';
import { type FormattedBodyDTO } from '@kavo/core-api/rich-text.dto';
import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { toAttachment, toAttachments } from '../attachments/attachment.mapper';
import { withImageUrls } from '../rich-text/body-images';
import { type FormattedBody } from '../rich-text/formatted-body';

/** Where the server keeps the files of a task and of its comments. */
export function taskFilePath(taskId: string, fileId: string): string {
  return `tasks/${encodeSegment(taskId)}/${encodeSegment(fileId)}`;
}

export function toTaskAttachment(taskId: string, file: AttachmentFile): Attachment {
  return toAttachment(taskFilePath(taskId, file.id), file);
}

export function toTaskAttachments(
  taskId: string,
  dtos: readonly AttachmentDTO[] | null | undefined,
): Attachment[] {
  return toAttachments(dtos, (fileId) => taskFilePath(taskId, fileId));
}

export function resolveTaskBodyImages(
  taskId: string,
  ops: FormattedBodyDTO | null | undefined,
): FormattedBody | undefined {
  return withImageUrls(ops, (imageId) => taskFilePath(taskId, imageId));
}
