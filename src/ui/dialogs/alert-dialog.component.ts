import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from './dialog-reference';

/** Tells something that has to be read before going on. */
@Component({
  selector: 'kavo-alert-dialog',
  imports: [TranslatePipe],
  template: `
    <div class="question">
      <p>{{ contentText | translate }}</p>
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
  protected readonly contentText = (inject(DIALOG_DATA) as { contentText: Text }).contentText;
}
