import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { UploadTileComponent } from './upload-tile.component';

@Component({
  selector: 'kavo-image-upload-preview',
  imports: [UploadTileComponent],
  template: `
    <kavo-upload-tile
      [style.height.px]="height()"
      [style.width.px]="width()"
      [src]="previewSrc()"
      [fileName]="fileName()"
      [progress]="progress()"
      [uploadInProgress]="uploadInProgress()"
      [icon]="fileType() === 'image/gif' && 'gif_box'"
      (remove)="imageRemove.emit()"
      (pictureLoad)="imageLoad.emit()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImageUploadPreviewComponent {
  /** A local address. */
  readonly previewSrc = input.required<string | undefined>();
  readonly fileName = input.required<string>();
  readonly fileType = input.required<string>();
  readonly progress = input(0);
  readonly uploadInProgress = input(false);
  readonly height = input(84);
  readonly width = input(84);
  readonly imageRemove = output();
  readonly imageLoad = output();
}
