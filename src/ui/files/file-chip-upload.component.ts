/*
 * Adds a remove button to the chip, and a retry button while the upload has failed. It keeps no
 * state of the upload: everything comes in through inputs, and the host acts on the two outputs. A
 * progress of 0 or 100 is shown without a measure, one of 40 as 40 percent.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import { FileChipComponent } from './file-chip.component';

/** A file on its way, with a button that stops it or takes it out, and another try for one that has failed. */
@Component({
  selector: 'kavo-file-chip-upload',
  imports: [FileChipComponent, IconComponent, TranslatePipe],
  template: `
    <kavo-file-chip
      [name]="name()"
      [showProgress]="showProgress()"
      [progressValue]="progress()"
      [progressMode]="progress() === 0 || progress() === 100 ? 'indeterminate' : 'determinate'"
    >
      @if (failed()) {
        <button
          type="button"
          class="icon-btn small"
          [attr.aria-label]="('MAINTENANCE.button' | translate) + ' ' + name()"
          (click)="remove.focus(); retryClick.emit()"
        >
          <kavo-icon class="s" name="refresh" />
        </button>
      }
      <button
        #remove
        type="button"
        class="icon-btn small"
        [attr.aria-label]="('GLOBAL.REMOVE' | translate) + ' ' + name()"
        (click)="abortClick.emit($event)"
      >
        <kavo-icon class="s" name="close" />
      </button>
    </kavo-file-chip>
  `,
  styles: `
    :host {
      display: inline-flex;
      min-width: 0;
      max-width: 100%;
    }

    :host(.failed) kavo-file-chip {
      border-color: var(--warn);
      color: var(--warn);
    }

    .icon-btn {
      margin-inline-end: -8px;
    }
  `,
  host: { '[class.failed]': 'failed()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipUploadComponent {
  readonly name = input.required<string>();
  /** In percent; what happens before and after the transfer has no measure. */
  readonly progress = input(0);
  /**
   * Passed on to the chip separately from `progress`, which only chooses the value and the mode.
   */
  readonly showProgress = input(false);
  readonly failed = input(false);
  /**
   * The focus moves to the remove button first, because the retry button goes when `failed` turns
   * false and the focus would be lost with it.
   */
  readonly retryClick = output();
  /**
   * Emitted for running and failed uploads alike, with the click event for the host to handle.
   */
  readonly abortClick = output<Event>();
}
