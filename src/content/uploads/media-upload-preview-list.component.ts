import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { MediaUploadPreviewComponent } from './media-upload-preview.component';

/** The pictures and films that somebody adds to what they write. */
@Component({
  selector: 'kavo-media-upload-preview-list',
  imports: [MediaUploadPreviewComponent],
  template: `
    @for (upload of media(); track upload.uploadId) {
      <kavo-media-upload-preview
        [media]="upload"
        [index]="$index"
        (mediaRetry)="mediaRetry.emit()"
        (mediaRemove)="mediaRemove.emit(upload)"
        (mediaLoad)="mediaLoad.emit(upload)"
        (mediaClick)="openGallery($index)"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaUploadPreviewListComponent {
  readonly media = input<readonly UploadItem[]>([]);
  /** Of any that has failed. */
  readonly mediaRetry = output();
  readonly mediaRemove = output<UploadItem>();
  readonly mediaLoad = output<UploadItem>();

  private readonly gallery = inject(MediaGalleryService);

  protected openGallery(index: number): void {
    this.gallery.openGallery(this.media().map(this.gallery.getUploadSrc), index);
  }
}
