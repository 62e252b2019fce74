import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { MediaUploadPreviewComponent } from './media-upload-preview.component';

/** The pictures and films that somebody adds to what they write. */
@Component({
  selector: 'kavo-media-upload-preview-list',
  imports: [MediaUploadPreviewComponent],
  template: `
    @for (upload of media(); track upload.uploadId) {
      <kavo-media-upload-preview
        [media]="upload"
        (mediaRemove)="mediaRemove.emit(upload)"
        (mediaLoad)="mediaLoad.emit(upload)"
        (mediaClick)="mediaClick.emit($index)"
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
  readonly mediaRemove = output<UploadItem>();
  readonly mediaLoad = output<UploadItem>();
  /** Whoever holds the list shows them all in a gallery, this one first. */
  readonly mediaClick = output<number>();
}
