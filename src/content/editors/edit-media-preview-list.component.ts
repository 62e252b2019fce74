/*
 * Shows existing media and running uploads as one row of tiles, existing ones first. It changes
 * neither list itself: removing, retrying and clicking are passed to the host, and the row changes
 * when the host hands in new lists. Both kinds of tile share one numbering for clicks, in which
 * uploads continue after the existing media. With 3 existing items, the second upload has the
 * place 3 + 1 = 4.
 */
import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { TextService } from '@kavo/translations/text.service';
import { nameMedia } from '@kavo/ui/media/name-media';
import { MediaUploadPreviewComponent } from '../uploads/media-upload-preview.component';
import { UploadTileComponent } from '../uploads/upload-tile.component';

/** The pictures and films that an item has already, and those that are being added. */
@Component({
  selector: 'kavo-edit-media-preview-list',
  imports: [MediaUploadPreviewComponent, UploadTileComponent],
  template: `
    @for (media of existingMedia(); track media.file.id) {
      <kavo-upload-tile
        [src]="sources.attachmentSrc(media, 'x500')"
        [fileName]="nameMedia(texts, media.file.name, media.tag === 'Video' ? 'video' : 'image', $index)"
        [progress]="0"
        [uploadInProgress]="false"
        [icon]="media.tag === 'Video' ? 'videocam' : media.file.mimeType === 'image/gif' && 'gif_box'"
        (remove)="existingMediaRemove.emit(media)"
        (click)="mediaClick.emit($index)"
      />
    }
    @for (upload of uploadMedia(); track upload.uploadId) {
      <kavo-media-upload-preview
        [media]="upload"
        [index]="existingMedia().length + $index"
        (mediaRetry)="uploadMediaRetry.emit(upload)"
        (mediaRemove)="uploadMediaRemove.emit(upload)"
        (mediaClick)="mediaClick.emit(existingMedia().length + $index)"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }

    kavo-upload-tile {
      width: 84px;
      height: 84px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditMediaPreviewListComponent {
  /**
   * Tracked by file id, so removing one item keeps the tiles of the others, though their places
   * move up by one.
   */
  readonly existingMedia = input<readonly Attachment[]>([]);
  /**
   * Tracked by upload id, so a tile is kept when an upload's object is replaced by one with the
   * same id.
   */
  readonly uploadMedia = input<readonly UploadItem[]>([]);

  /**
   * Carries the whole attachment instead of its place, which could have shifted by the time the
   * host acts.
   */
  readonly existingMediaRemove = output<Attachment>();
  readonly uploadMediaRetry = output<UploadItem>();
  readonly uploadMediaRemove = output<UploadItem>();
  /** The place among all of them. */
  readonly mediaClick = output<number>();

  protected readonly sources = inject(SrcSetService);
  protected readonly texts = inject(TextService);
  /**
   * A template reaches only members of its class, so the imported function has to be held here.
   */
  protected readonly nameMedia = nameMedia;
}
