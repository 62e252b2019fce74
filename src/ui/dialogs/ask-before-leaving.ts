import { DestroyRef, effect, inject } from '@angular/core';
import { type CanDeactivateFn, Router } from '@angular/router';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { firstValueFrom } from 'rxjs';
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

/**
 * For a field that stands on a page: every way to another page asks while the signal `isChanged` is true. The route of the page
 * needs the guard `mayLeavePage`.
 */
export function askBeforeLeavingPage(isChanged: () => boolean, question = discardChanges): void {
  const history = inject(AppHistory);
  const dialogs = inject(DialogService);
  const destroyRef = inject(DestroyRef);
  const ask = async () => !!(await firstValueFrom(dialogs.confirm$(question)));
  effect(() => history.setQuestion(isChanged() ? ask : undefined));
  destroyRef.onDestroy(() => history.setQuestion());
  destroyRef.onDestroy(holdPage(isChanged));
}

/** A step through the history comes here only after `AppHistory` has asked. */
export const mayLeavePage: CanDeactivateFn<unknown> = () =>
  inject(Router).currentNavigation()?.trigger === 'popstate' || inject(AppHistory).mayLeavePage();
