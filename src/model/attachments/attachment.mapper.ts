import { type AttachmentDTO } from '@kavo/core-api/attachment.dto';
import {
  isGraphicMimeType,
  isPdfMimeType,
  isPhotoMimeType,
  isVideoMimeType,
} from '@kavo/platform/media/mime-types';
import { type Attachment, type AttachmentFile } from './attachment';
import { buildDownloadSrcSet, buildImageSrcSet, buildStaticImageSrcSet, buildVideoSrcSet } from './src-set';

export function toAttachmentFile(dto: AttachmentDTO): AttachmentFile {
  return {
    id: dto.file_id,
    name: dto.streamable_video ? withMp4Extension(dto.file_name) : dto.file_name,
    mimeType: dto.mime_type,
    streamableVideo: dto.streamable_video,
    deleted: dto.deleted,
    orderNumber: dto.order_number ?? 0,
    width: dto.width ?? NaN,
    height: dto.height ?? NaN,
  };
}

export function toAttachmentDTOs(files: readonly AttachmentFile[]): AttachmentDTO[] {
  return files.map((file) => ({
    file_id: file.id,
    file_name: file.name,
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

/** The files of one piece of content as screens list them; `mediaPath` tells where the server keeps each. */
export function toAttachments(
  dtos: readonly AttachmentDTO[],
  mediaPath: (fileId: string) => string,
): Attachment[] {
  return dtos
    .filter(({ deleted }) => !deleted)
    .sort((a, b) => (a.order_number ?? 0) - (b.order_number ?? 0) || a.file_id.localeCompare(b.file_id))
    .map((dto) => toAttachment(mediaPath(dto.file_id), toAttachmentFile(dto)));
}

/** A converted video is an MP4 file, whatever was uploaded. */
function withMp4Extension(name: string): string {
  return `${name.replace(/\.[^.]*$/, '')}.mp4`;
}
