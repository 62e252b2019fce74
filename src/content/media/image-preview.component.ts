import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';
import { MediaTileComponent } from './media-tile.component';

/** A picture of some content. An animation stands still behind its badge until it is opened. */
@Component({
  selector: 'kavo-image-preview',
  imports: [MediaTileComponent],
  template: `
    <kavo-media-tile
      [media]="image()"
      [index]="index()"
      [size]="size()"
      [height]="height()"
      [square]="square()"
      [downloadMediaEnabled]="downloadMediaEnabled()"
      [still]="isGif() && showGifIcon()"
      [centreIcon]="isGif() && showGifIcon() && 'gif_box'"
      [cornerIcon]="isGif() && showDetailsIcon() && 'gif_box'"
      (click)="imageClick.emit()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImagePreviewComponent {
  readonly image = input.required<Attachment>();
  readonly size = input<SrcSetKey>('x500');
  readonly index = input(0);
  readonly height = input(282);
  readonly square = input(false);
  readonly showGifIcon = input(true);
  readonly showDetailsIcon = input(false);
  readonly downloadMediaEnabled = input(true);
  readonly imageClick = output();

  protected readonly isGif = computed(() => this.image().file.mimeType === 'image/gif');
}
