import { ChangeDetectionStrategy, Component, input, type OnInit, output, signal } from '@angular/core';
import { formatDuration } from '@kavo/platform/media/format-duration';
import { captureVideoFrame, loadVideoMetadata } from '@kavo/platform/media/video-frame';
import { UploadTileComponent } from './upload-tile.component';

const TRANSPARENT = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

/** Shows an early picture of the film and its length. */
@Component({
  selector: 'kavo-video-upload-preview',
  imports: [UploadTileComponent],
  template: `
    <kavo-upload-tile
      icon="videocam"
      [style.height.px]="height()"
      [style.width.px]="width()"
      [src]="poster()"
      [fileName]="fileName()"
      [progress]="progress()"
      [uploadInProgress]="uploadInProgress()"
      [details]="duration()"
      (remove)="videoRemove.emit()"
      (pictureLoad)="videoLoad.emit()"
      (pictureError)="poster.set(transparent)"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoUploadPreviewComponent implements OnInit {
  /** A local address. */
  readonly previewSrc = input.required<string | undefined>();
  readonly fileName = input.required<string>();
  readonly progress = input(0);
  readonly uploadInProgress = input(false);
  readonly height = input(84);
  readonly width = input(84);
  readonly videoRemove = output();
  readonly videoLoad = output();

  protected readonly transparent = TRANSPARENT;
  protected readonly poster = signal(TRANSPARENT);
  protected readonly duration = signal('');

  async ngOnInit(): Promise<void> {
    const address = this.previewSrc();
    const video = address && (await loadVideoMetadata(address).catch(() => undefined));
    // Not every browser can show every film; it is uploaded all the same.
    if (video) {
      this.duration.set(Number.isFinite(video.duration) ? formatDuration(video.duration) : '');
      this.poster.set(await captureVideoFrame(video));
    }
  }
}
