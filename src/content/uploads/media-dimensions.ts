import { loadImage } from '@kavo/platform/media/load-image';
import { isImageMimeType, isVideoMimeType } from '@kavo/platform/media/mime-types';
import { loadVideoMetadata } from '@kavo/platform/media/video-frame';

/** In pixels. */
interface MediaDimensions {
  mediaWidth: number;
  mediaHeight: number;
}

/** The size of a picture or film, 1 × 1 when the browser can't show it; other files have none. */
export async function getMediaDimensions(file: File): Promise<MediaDimensions | undefined> {
  const isImage = isImageMimeType(file.type);
  if (!isImage && !isVideoMimeType(file.type)) {
    return undefined;
  }
  const address = URL.createObjectURL(file);
  try {
    if (isImage) {
      const { naturalWidth, naturalHeight } = await loadImage(address);
      return { mediaWidth: naturalWidth, mediaHeight: naturalHeight };
    }
    const { videoWidth, videoHeight } = await loadVideoMetadata(address);
    return { mediaWidth: videoWidth, mediaHeight: videoHeight };
  } catch {
    return { mediaWidth: 1, mediaHeight: 1 };
  } finally {
    URL.revokeObjectURL(address);
  }
}
