import { type AttachmentDTO } from '@kavo/core-api/attachment.dto';
import {
  isGraphicMimeType,
  isPdfMimeType,
  isPhotoMimeType,
  isVideoMimeType,
} from '@kavo/platform/media/mime-types';
import { readParts } from '../read-all';
import { readCount, readId, readName, readText } from '../read-field';
import { type Attachment, type AttachmentFile } from './attachment';
import {
  buildDownloadSrcSet,
  buildImageSrcSet,
  buildStaticImageSrcSet,
  buildVideoSrcSet,
  VIDEO_SRC_KEY,
} from './src-set';

export function toAttachmentFile(dto: AttachmentDTO): AttachmentFile {
  const name = readFileName(dto.file_name);
  return {
    id: readId(dto.file_id),
    name: dto.streamable_video ? withMp4Extension(name) : name,
    mimeType: readText(dto.mime_type),
    streamableVideo: dto.streamable_video,
    deleted: dto.deleted,
    orderNumber: readCount(dto.order_number),
    width: dto.width ?? NaN,
    height: dto.height ?? NaN,
  };
}

/** Without the marks that turn the direction of writing: by them "exe.png" could stand for "gnp.exe". */
export function readFileName(name: unknown): string {
  return readName(name).replace(/\p{Bidi_Control}/gu, '');
}

export function toAttachmentDTOs(files: readonly AttachmentFile[]): AttachmentDTO[] {
  return files.map((file) => ({
    file_id: file.id,
    // Macs write "ä" as two characters, by which nobody finds it.
    file_name: file.name.normalize(),
    mime_type: file.mimeType,
    streamable_video: file.streamableVideo,
    deleted: file.deleted,
    order_number: file.orderNumber,
  }));
}

export function toAttachment(mediaPath: string, file: AttachmentFile): Attachment {
  const { mimeType, name, streamableVideo } = file;
  if (isPhotoMimeType(mimeType)) {
    return { tag: 'Image', file, srcSet: buildImageSrcSet(mediaPath) };
  }
  if (isGraphicMimeType(mimeType)) {
    return { tag: 'Image', file, srcSet: buildStaticImageSrcSet(mediaPath) };
  }
  if (streamableVideo && isVideoMimeType(mimeType)) {
    return { tag: 'Video', file, srcSet: buildVideoSrcSet(mediaPath, name) };
  }
  return { tag: isPdfMimeType(mimeType) ? 'PDF' : 'Document', file, srcSet: buildDownloadSrcSet(mediaPath) };
}

/** A file of something that is not sent yet, or could not be: the next page does not know what it looks like. */
export function withPreview({ file, srcSet }: Attachment): AttachmentFile {
  return { ...file, previewUrl: srcSet[VIDEO_SRC_KEY] ?? srcSet.x500 };
}

/** The files of one piece of content as screens list them; `mediaPath` tells where the server keeps each. */
export function toAttachments(
  dtos: readonly AttachmentDTO[] | null | undefined,
  mediaPath: (fileId: string) => string,
): Attachment[] {
  return readParts(dtos, toAttachmentFile)
    .filter(({ deleted }) => !deleted)
    .sort((a, b) => a.orderNumber - b.orderNumber || a.id.localeCompare(b.id))
    .map((file) => toAttachment(mediaPath(file.id), file));
}

/** A converted video is an MP4 file, whatever was uploaded. */
function withMp4Extension(name: string): string {
  return `${name.replace(/\.[^.]*$/, '')}.mp4`;
}
