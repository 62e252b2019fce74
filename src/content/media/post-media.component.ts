import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { calcMediaHeight } from '@kavo/platform/media/media-height';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { MediaPreviewComponent } from './media-preview.component';

/** As many tiles as fit side by side; the last one tells how many more there are. */
const MOST_TILES = 3;

/** The pictures and videos of a post, a task or an event. */
@Component({
  selector: 'kavo-post-media',
  imports: [MediaPreviewComponent],
  host: {
    '[class.post-media--custom]': 'tiles().length === 3',
    '[style.height.px]': 'mediaHeights()[0]',
  },
  template: `
    @for (tile of tiles(); track tile.file.id; let index = $index) {
      <kavo-media-preview
        [media]="tile"
        [index]="index"
        [size]="media().length === 1 ? 'x800' : 'x500'"
        [height]="mediaHeights()[index] ?? 0"
        [showGifIcon]="!isCovered(index)"
        [showPlayIcon]="!isCovered(index)"
        [downloadMediaEnabled]="downloadMediaEnabled()"
        (mediaClick)="openGallery(index)"
      />
    }
    @if (more() > 0) {
      <span class="more">+ {{ more() }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-auto-columns: minmax(0, 1fr);
      grid-auto-flow: column;
      gap: 2px;
      overflow: hidden;
    }

    kavo-media-preview {
      min-height: 0;
      overflow: hidden;
    }

    :host(.post-media--custom) {
      grid-template: repeat(2, minmax(0, 1fr)) / repeat(3, minmax(0, 1fr));

      kavo-media-preview:first-child {
        grid-area: 1 / 1 / 3 / 3;
      }

      kavo-media-preview:nth-child(3) {
        grid-area: 2 / 3;
      }
    }

    /* The tile below it is positioned too. */
    .more {
      position: relative;
      grid-area: 2 / 3;
      display: grid;
      place-items: center;
      background: var(--on-image);
      color: white;
      direction: ltr;
      font: var(--font-title);
      font-weight: 500;
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostMediaComponent {
  readonly media = input.required<readonly Attachment[]>();
  /** Of the element around it, in px. */
  readonly parentWidth = input.required<number>();
  readonly downloadMediaEnabled = input(true);

  private readonly gallery = inject(MediaGalleryService);
  private readonly isPhone = isMobileDevice();
  protected readonly tiles = computed(() => this.media().slice(0, MOST_TILES));
  protected readonly more = computed(() => this.media().length - MOST_TILES);
  protected readonly mediaHeights = computed(() => this.heightsFor(this.parentWidth()));

  protected isCovered(index: number): boolean {
    return this.more() > 0 && index === MOST_TILES - 1;
  }

  protected openGallery(index: number): void {
    this.gallery.openGallery(
      this.media().map(this.gallery.getAtachmentSrc),
      index,
      this.downloadMediaEnabled(),
    );
  }

  private heightsFor(width: number): number[] {
    const [first, ...others] = this.tiles();
    if (others.length === 0) {
      const { width: fileWidth, height } = first?.file ?? {};
      return first ? [calcMediaHeight(width, (fileWidth || 0) / (height || 0), this.isPhone)] : [];
    }
    return others.length === 1
      ? [width / 2, width / 2]
      : [Math.floor(width / 1.5), Math.floor(width / 3), Math.floor(width / 3)];
  }
}
