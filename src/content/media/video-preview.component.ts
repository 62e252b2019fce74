import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';
import { MediaTileComponent } from './media-tile.component';

/** The poster of a film. */
@Component({
  selector: 'kavo-video-preview',
  imports: [MediaTileComponent],
  template: `
    <kavo-media-tile
      [media]="video()"
      [index]="index()"
      [size]="size()"
      [height]="height()"
      [square]="square()"
      [downloadMediaEnabled]="downloadMediaEnabled()"
      [centreIcon]="showPlayIcon() && 'play_arrow'"
      [cornerIcon]="showDetailsIcon() && 'videocam'"
      (click)="videoClick.emit()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoPreviewComponent {
  readonly video = input.required<Attachment>();
  readonly size = input<SrcSetKey>('x500');
  readonly index = input(0);
  readonly height = input(282);
  readonly square = input(false);
  readonly showPlayIcon = input(true);
  readonly showDetailsIcon = input(false);
  readonly downloadMediaEnabled = input(true);
  readonly videoClick = output();
}
