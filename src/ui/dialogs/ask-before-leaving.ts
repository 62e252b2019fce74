import { inject } from '@angular/core';
import { type ConfirmDialogData } from './confirm-dialog.component';
import { DialogReference } from './dialog-reference';
import { DialogService } from './dialog.service';

/**
 * For the component of a dialog that holds input: gives the function that leaves it, after a question where something
 * would be lost. The Escape key, a click beside the dialog and going back leave it in the same way.
 */
export function askBeforeLeaving(wouldLoseInput: () => boolean, question: ConfirmDialogData): () => void {
  const dialog = inject(DialogReference);
  const dialogs = inject(DialogService);
  dialog.leave = () => {
    if (!wouldLoseInput()) {
      dialog.close();
      return;
    }
    const answer = dialogs.confirm(question);
    answer.afterClosed().subscribe((isConfirmed) => isConfirmed && dialog.close());
    dialog.afterClosed().subscribe(() => answer.close());
  };
  return dialog.leave;
}
