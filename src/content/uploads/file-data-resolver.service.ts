import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { ObjectUrlCacheService } from '@kavo/core/media/object-url-cache.service';
import { type ResolvedFileData } from '@kavo/model/uploads/upload-item';
import { getJpegOrientation, stripJpegExif } from '@kavo/platform/media/jpeg-exif';
import { isGraphicMimeType, isPhotoMimeType, isVideoMimeType } from '@kavo/platform/media/mime-types';
import { drawOrientedImage } from '@kavo/platform/media/oriented-image';
import { readFileAsArrayBuffer } from '@kavo/platform/media/read-file';
import { generateUuid } from '@kavo/platform/text/uuid';

/** A redrawn photo, as a file and as an address. */
export interface TransformedImage {
  result: File;
  url: string;
}

/** Photos below this size keep their quality. */
const SMALL_PHOTO = 2 * 1024 * 1024;

/** Makes chosen files ready for their upload. */
@Injectable({ providedIn: 'root' })
export class FileDataResolverService {
  private readonly objectUrls = inject(ObjectUrlCacheService);
  /** Phones have no memory for many large photos at once. */
  private lastPhoto: Promise<unknown> = Promise.resolve();

  /** A photo of the native camera, which hands over data URLs. */
  static dataUrlToFile(dataUrl: string): File {
    const [header = '', content = ''] = dataUrl.split(',');
    const bytes = Uint8Array.from(atob(content), (character) => character.charCodeAt(0));
    return new File([bytes], '', { type: header.replace(/^data:|;.*$/g, '') });
  }

  async resolveFileData(file: File): Promise<ResolvedFileData> {
    if (isPhotoMimeType(file.type)) {
      const resolved = this.lastPhoto.then(() => this.resolvePhoto(file));
      this.lastPhoto = resolved.then(() => undefined);
      return resolved;
    }
    if (isGraphicMimeType(file.type)) {
      const name = this.getCustomName(file.name.slice(file.name.lastIndexOf('.') + 1));
      return this.withPreview('image', file, new File([file], name, { type: file.type }));
    }
    if (isVideoMimeType(file.type)) {
      return this.withPreview('video', file, file);
    }
    return { type: 'file', uploadFile: file };
  }

  /** Redraws a photo upright, without what the camera wrote into it, and when it is large, smaller. */
  async transformImage(photo: File): Promise<TransformedImage> {
    const isSmall = photo.size < SMALL_PHOTO;
    const type = isSmall && photo.type === 'image/png' ? 'image/png' : 'image/jpeg';
    const bytes = await readFileAsArrayBuffer(photo);
    const orientation = getJpegOrientation(bytes);
    const source = URL.createObjectURL(stripJpegExif(bytes));
    try {
      const { blob, dataUrl } = await drawOrientedImage(source, orientation, isSmall ? 1 : 0.75, type);
      return { result: new File([blob], this.getCustomName('jpg'), { type: blob.type }), url: dataUrl };
    } finally {
      URL.revokeObjectURL(source);
    }
  }

  getCustomName(extension: string): string {
    return `${generateUuid()}.${extension}`;
  }

  private async resolvePhoto(photo: File): Promise<ResolvedFileData> {
    try {
      const { result, url } = await this.transformImage(photo);
      return { type: 'image', previewUrl: url, uploadFile: result };
    } catch {
      reportError(
        `[FileDataResolverService] Image "${photo.name}" of mimeType: "${photo.type}" and size: "${photo.size}" could not be transformed as image and therefor is resolved as file!`,
      );
      return { type: 'file', uploadFile: photo };
    }
  }

  private withPreview(type: 'image' | 'video', chosen: File, uploadFile: File): ResolvedFileData {
    return { type, previewUrl: this.objectUrls.createObjectUrl(chosen) ?? undefined, uploadFile };
  }
}
