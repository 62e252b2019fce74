import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

/** A picture on its way, with a button that takes it out. */
@Component({
  selector: 'kavo-upload-tile',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button type="button" class="picture">
      <img
        [class.upload-in-progress]="uploadInProgress()"
        [attr.src]="src()"
        [alt]="fileName()"
        (load)="pictureLoad.emit()"
        (error)="pictureError.emit()"
      />
      @if (icon(); as icon) {
        <span class="details"><kavo-icon class="xs" [name]="icon" />{{ details() }}</span>
      }
    </button>
    @if (uploadInProgress()) {
      <progress
        class="progress"
        animate.enter="fade-in"
        animate.leave="fade-out"
        max="100"
        [attr.value]="progress() > 0 && progress() < 100 ? progress() : null"
        [attr.aria-label]="fileName()"
      ></progress>
    }
    <button
      type="button"
      class="remove"
      [attr.aria-label]="'GLOBAL.REMOVE' | translate"
      (click)="$event.stopPropagation(); remove.emit()"
    >
      <kavo-icon class="xs" name="close" />
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      overflow: hidden;
      border-radius: var(--radius-control);
      background: var(--gray-100);
    }

    .picture {
      display: grid;
      width: 100%;
      height: 100%;

      &:focus-visible {
        outline-offset: -4px;
        border-radius: inherit;
      }
    }

    img {
      width: 100%;
      height: 100%;
      min-height: 0;
      object-fit: cover;
    }

    .picture:has(.upload-in-progress)::after {
      content: '';
      position: absolute;
      inset: 0;
      background: rgb(0 0 0 / 20%);
    }

    .details {
      position: absolute;
      inset-block-end: 4px;
      inset-inline-start: 4px;
      display: flex;
      align-items: center;
      gap: 2px;
      padding: 1px 6px;
      border-radius: var(--radius-pill);
      background: var(--on-image);
      color: white;
      font: var(--font-caption);
      font-variant-numeric: tabular-nums;
    }

    /* Above the progress. */
    .upload-in-progress ~ .details {
      inset-block-end: 12px;
    }

    .progress {
      height: 8px;
    }

    .remove {
      position: absolute;
      inset-block-start: 4px;
      inset-inline-end: 4px;
      display: grid;
      place-items: center;
      width: 28px;
      height: 28px;
      border-radius: 50%;
      background: var(--surface);

      /* For the finger, but the middle of the tile opens the picture. */
      &::after {
        content: '';
        position: absolute;
        inset-block: -4px -8px;
        inset-inline: -8px -4px;
      }
    }

    @media (hover: hover) {
      .remove:hover {
        background: var(--gray-100);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UploadTileComponent {
  readonly src = input.required<string | undefined>();
  readonly fileName = input.required<string>();
  /** In percent; what happens before and after the transfer has no measure. */
  readonly progress = input.required<number>();
  readonly uploadInProgress = input.required<boolean>();
  /** What it is, where the picture alone doesn't tell. */
  readonly icon = input<IconName | false>(false);
  readonly details = input('');

  readonly remove = output();
  readonly pictureLoad = output();
  readonly pictureError = output();
}
