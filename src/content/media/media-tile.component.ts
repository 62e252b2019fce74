import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';
import { imageToJpegDataUrl } from '@kavo/platform/media/image-to-jpeg-data-url';
import { TextService } from '@kavo/translations/text.service';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { MediaDownloadDisabledDirective } from '@kavo/ui/media/media-download-disabled.directive';
import { nameMedia } from '@kavo/ui/media/name-media';
import { DeferImageLoadDirective } from './defer-image-load.directive';

/** The picture of an attachment, with icons that tell what it is. */
@Component({
  selector: 'kavo-media-tile',
  imports: [DeferImageLoadDirective, IconComponent, MediaDownloadDisabledDirective],
  template: `
    <button type="button" [style.width]="square() ? height() + 'px' : '100%'" [style.height.px]="height()">
      <img
        #picture="kavoDeferImageLoad"
        [kavoDeferImageLoad]="address()"
        [kavoMediaDownloadDisabled]="!downloadMediaEnabled()"
        [alt]="name()"
        [attr.data-mime]="media().file.mimeType"
        (deferLoaded)="onLoad(picture)"
      />
      @if (centreIcon(); as icon) {
        <span class="centre" [class.loaded]="isLoaded()"><kavo-icon [name]="icon" /></span>
      }
      @if (cornerIcon(); as icon) {
        <span class="corner"><kavo-icon class="s" [name]="icon" /></span>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      position: relative;
      display: block;
      overflow: hidden;
      background: var(--gray-100);
      color: white;

      &:focus-visible {
        outline-offset: -4px;
      }
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
      animation: arrive var(--motion-fade);
    }

    @keyframes arrive {
      from {
        opacity: 0;
      }
    }

    .image-is-loading {
      width: 68px;
      margin: auto;
      object-fit: contain;
      animation: appear var(--motion-enter) 350ms backwards;
    }

    @media (prefers-reduced-motion: reduce) {
      .image-is-loading {
        opacity: 0;
      }
    }

    .centre,
    .corner {
      position: absolute;
      display: grid;
      place-items: center;
      pointer-events: none;
    }

    .centre {
      inset: 0;
      width: 48px;
      height: 48px;
      margin: auto;
      border-radius: 50%;
      color: var(--gray-500);

      &.loaded {
        background: var(--on-image);
        color: white;
      }
    }

    .corner {
      inset-block-end: 8px;
      inset-inline-start: 8px;
      padding: 2px 6px;
      border-radius: var(--radius-pill);
      background: var(--on-image);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaTileComponent {
  readonly media = input.required<Attachment>();
  readonly size = input.required<SrcSetKey>();
  /** In px. */
  readonly height = input.required<number>();
  readonly square = input.required<boolean>();
  readonly downloadMediaEnabled = input.required<boolean>();
  readonly centreIcon = input<IconName | false>(false);
  readonly cornerIcon = input<IconName | false>(false);
  /** Keeps an animation from running. */
  readonly still = input(false);
  /** Its place among the pictures and films beside it. */
  readonly index = input(0);

  private readonly sources = inject(SrcSetService);
  private readonly texts = inject(TextService);
  protected readonly isLoaded = signal(false);
  protected readonly name = computed(() => {
    const { tag, file } = this.media();
    return nameMedia(this.texts, file.name, tag === 'Video' ? 'video' : 'image', this.index());
  });
  /** A narrow window never needs more than the smallest picture. */
  protected readonly address = computed(() =>
    this.sources.attachmentSrc(this.media(), matchMedia('(max-width: 500px)').matches ? 'x500' : this.size()),
  );

  protected async onLoad(picture: DeferImageLoadDirective): Promise<void> {
    this.isLoaded.set(true);
    if (this.still()) {
      const still = await imageToJpegDataUrl(picture.shown());
      picture.shown.update((animation) => still || animation);
    }
  }
}
