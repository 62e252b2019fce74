/*
 * Lets templates look up the address of an attachment's picture by size key, leaving the choice to
 * the service.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';

/** `[src]="attachment | imageSrc: 'x500'"`, also for the poster of a video. */
@Pipe({ name: 'imageSrc' })
export class ImageSrcPipe implements PipeTransform {
  private readonly sources = inject(SrcSetService);

  /**
   * The pipe is pure: an attachment changed in place, under the same reference, isn't looked up
   * again.
   */
  transform(attachment: Attachment | null | undefined, key: SrcSetKey): string | undefined {
    return this.sources.attachmentSrc(attachment, key);
  }
}
