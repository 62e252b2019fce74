/*
 * Asks a question and closes with true or false. With a callback, confirming closes nothing: the
 * dialog turns to waiting, and the opener has to close it through its reference. Cancel stays
 * enabled meanwhile, so false may still come after the callback has begun.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '../feedback/spinner.component';
import { DIALOG_DATA, DialogReference } from './dialog-reference';

export interface ConfirmDialogData {
  titleText?: Text;
  contentText: Text;
  confirmButtonText: Text;
  /**
   * Left out, it counts as 'warn'; only 'normal' changes the look of the button and its spinner.
   */
  type?: 'warn' | 'normal';
  /** Runs instead of closing the dialog, which shows that it waits until its opener closes it. */
  onConfirmCallback?: () => void;
}

@Component({
  selector: 'kavo-confirm-dialog',
  imports: [SpinnerComponent, TranslatePipe],
  template: `
    <div class="question">
      @if (data.titleText) {
        <h2>{{ data.titleText | translate }}</h2>
      }
      <p>{{ data.contentText | translate }}</p>
    </div>
    <footer>
      <button type="button" class="cancel" (click)="dialog.close(false)">
        {{ 'CONFIRM_DIALOG.cancel' | translate }}
      </button>
      <button
        type="button"
        cdkFocusInitial
        [class]="data.type === 'normal' ? 'kavo-success' : 'warn'"
        [class.loading]="isLoading()"
        [disabled]="isLoading()"
        (click)="confirm()"
      >
        <span>{{ data.confirmButtonText | translate }}</span>
        @if (isLoading()) {
          <kavo-spinner [strokeWidth]="2" [color]="data.type === 'normal' ? 'primary' : 'warn'" />
        }
      </button>
    </footer>
  `,
  styleUrl: './question.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConfirmDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);
  protected readonly data = inject(DIALOG_DATA) as ConfirmDialogData;
  /**
   * Nothing here sets it back to false, so a dialog that has begun to wait can't be confirmed a
   * second time.
   */
  protected readonly isLoading = signal(false);

  protected confirm(): void {
    if (this.isLoading()) {
      return;
    }
    if (this.data.onConfirmCallback) {
      // Set before the callback runs, so that a further call during it returns at once.
      this.isLoading.set(true);
      this.data.onConfirmCallback();
    } else {
      this.dialog.close(true);
    }
  }
}
