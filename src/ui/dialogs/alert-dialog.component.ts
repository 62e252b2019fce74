/*
 * Shows one text, the quotes below it and a single button, which closes the dialog without a
 * result. The text goes through the translation, while quotes are shown as they came, so braces or
 * dots in them mean nothing.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from './dialog-reference';

export interface AlertDialogData {
  contentText: Text;
  /** Texts of the user that it is about. */
  quotes?: readonly string[];
}

/** Tells something that has to be read before going on. */
@Component({
  selector: 'kavo-alert-dialog',
  imports: [TranslatePipe],
  template: `
    <div class="question">
      <p>{{ data.contentText | translate }}</p>
      @for (quote of data.quotes; track $index) {
        <p>
          <bdi>"{{ quote }}"</bdi>
        </p>
      }
    </div>
    <footer>
      <button type="button" class="kavo-success" (click)="dialog.close()">
        {{ 'CHANNEL.INFO.lastAdminOk' | translate }}
      </button>
    </footer>
  `,
  styleUrl: './question.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertDialogComponent {
  protected readonly dialog = inject(DialogReference);
  /**
   * The cast checks nothing: the opener has to pass data of this shape.
   */
  protected readonly data = inject(DIALOG_DATA) as AlertDialogData;
}
