import { Dialog } from '@angular/cdk/dialog';
import { inject, Injectable, type Type } from '@angular/core';
import { DIALOG_DATA, DialogReference, type OpenDialog } from './dialog-reference';
import { type DialogOptions } from './dialog-options';

/** Puts dialogs on the screen. Loaded with the first of them. */
@Injectable({ providedIn: 'root' })
export class DialogPanels {
  private readonly dialog = inject(Dialog);

  open<Component, Result>(
    component: Type<Component>,
    reference: DialogReference<Component, Result>,
    { data, autoFocus = true, disableClose: _, ...options }: DialogOptions,
  ): void {
    const panel = this.dialog.open(component, {
      backdropClass: 'kavo-backdrop',
      ...options,
      autoFocus: autoFocus ? 'first-tabbable' : 'dialog',
      restoreFocus: false,
      // Escape and backdrop ask the reference, whose flag may change while the dialog is open.
      disableClose: true,
      providers: [
        { provide: DialogReference, useValue: reference },
        { provide: DIALOG_DATA, useValue: data },
      ],
    });
    reference.componentInstance = panel.componentInstance ?? undefined;
    panel.closed.subscribe(() => reference.close());
    panel.backdropClick.subscribe(() => this.dismiss(reference));
    panel.keydownEvents.subscribe((event) => {
      if (event.key === 'Escape' && !event.defaultPrevented) {
        event.preventDefault();
        this.dismiss(reference);
      }
    });
    reference.attach(() => panel.close());
  }

  private dismiss(reference: OpenDialog): void {
    if (!reference.disableClose) {
      reference.close();
    }
  }
}
