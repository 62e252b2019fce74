import { inject, Injectable } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { DOWNLOAD_SRC_KEY, type SrcSetImage, type SrcSetKey } from '@kavo/model/attachments/src-set';
import { ObjectUrlCacheService } from './object-url-cache.service';

/** Where a picture comes from: the local copy if this page has sent it, else the server. */
@Injectable({ providedIn: 'root' })
export class SrcSetService {
  private readonly localCopies = inject(ObjectUrlCacheService);

  avatarSrc(image: SrcSetImage | null | undefined, key: SrcSetKey): string | undefined {
    return image ? (this.localCopies.get(image.id) ?? image.srcSet[key]) : undefined;
  }

  /** Of a picture, a document or the poster of a video. What people download always comes whole from the server. */
  attachmentSrc(attachment: Attachment | null | undefined, key: SrcSetKey): string | undefined {
    const localCopy = key === DOWNLOAD_SRC_KEY ? undefined : this.localCopies.get(attachment?.file.id);
    return localCopy ?? attachment?.srcSet[key];
  }
}
