import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';
import { ImagePreviewComponent } from './image-preview.component';
import { VideoPreviewComponent } from './video-preview.component';

/** An attached picture or film; other attachments show nothing. */
@Component({
  selector: 'kavo-media-preview',
  imports: [ImagePreviewComponent, VideoPreviewComponent],
  template: `
    @switch (media().tag) {
      @case ('Image') {
        <kavo-image-preview
          [image]="media()"
          [index]="index()"
          [size]="size()"
          [height]="height()"
          [square]="square()"
          [showGifIcon]="showGifIcon()"
          [showDetailsIcon]="showDetailsIcon()"
          [downloadMediaEnabled]="downloadMediaEnabled()"
          (imageClick)="mediaClick.emit()"
        />
      }
      @case ('Video') {
        <kavo-video-preview
          [video]="media()"
          [index]="index()"
          [size]="size()"
          [height]="height()"
          [square]="square()"
          [showPlayIcon]="showPlayIcon()"
          [showDetailsIcon]="showDetailsIcon()"
          [downloadMediaEnabled]="downloadMediaEnabled()"
          (videoClick)="mediaClick.emit()"
        />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaPreviewComponent {
  readonly media = input.required<Attachment>();
  /** Its place among those beside it. */
  readonly index = input(0);
  readonly square = input(false);
  readonly size = input<SrcSetKey>('x500');
  /** In px. */
  readonly height = input(282);
  readonly showGifIcon = input(true);
  readonly showPlayIcon = input(true);
  readonly showDetailsIcon = input(false);
  readonly downloadMediaEnabled = input(true);
  readonly mediaClick = output();
}
