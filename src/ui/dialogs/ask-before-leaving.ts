import { inject } from '@angular/core';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { type ConfirmDialogData } from './confirm-dialog.component';
import { DialogReference } from './dialog-reference';
import { DialogService } from './dialog.service';

const discardChanges: ConfirmDialogData = {
  titleText: 'PROFILE.ignoreEdit.title',
  contentText: 'PROFILE.ignoreEdit.text_v2',
  confirmButtonText: 'PROFILE.ignoreEdit.confirm',
};

export const discardFiles: ConfirmDialogData = {
  contentText: 'UPLOAD.confirmCancelMessage',
  confirmButtonText: 'UPLOAD.confirmCancelButton',
};

/**
 * For the component of a dialog that holds input: gives the function that leaves it, after a question where something
 * would be lost. The Escape key, a click beside the dialog and going back leave it in the same way; before a reload or a
 * step out of the app the browser asks. What is being saved goes on without the dialog, but not without the page.
 */
export function askBeforeLeaving(
  isChanged: () => boolean,
  {
    isBeingSaved = () => false,
    question = discardChanges,
  }: { isBeingSaved?: () => boolean; question?: ConfirmDialogData } = {},
): () => void {
  const dialog = inject(DialogReference);
  const dialogs = inject(DialogService);
  dialog.leave = () => {
    if (!isChanged() || isBeingSaved()) {
      dialog.close();
      return;
    }
    const answer = dialogs.confirm(question);
    answer.afterClosed().subscribe((isConfirmed) => isConfirmed && dialog.close());
    dialog.afterClosed().subscribe(() => answer.close());
  };
  dialog.afterClosed().subscribe(holdPage(isChanged));
  return dialog.leave;
}
