import { Dialog, type CdkDialogContainer } from '@angular/cdk/dialog';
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
    { data, autoFocus = true, disableClose: _, isPermanent: _permanent, ...options }: DialogOptions,
  ): void {
    const panel = this.dialog.open(component, {
      backdropClass: 'kavo-backdrop',
      ...options,
      autoFocus: autoFocus ? 'first-tabbable' : 'dialog',
      restoreFocus: false,
      ariaModal: true,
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
    nameByHeading(panel.overlayRef.overlayElement, panel.containerInstance as CdkDialogContainer);
    reference.attach(() => panel.close());
  }

  private dismiss(reference: OpenDialog): void {
    if (!reference.disableClose) {
      reference.leave();
    }
  }
}

let names = 0;

/** Screen readers call a dialog by its first heading, as soon as that is there. */
function nameByHeading(panel: HTMLElement, container: CdkDialogContainer): void {
  const name = () => {
    const heading = panel.querySelector('h1, h2, [role=heading], .question p');
    if (heading) {
      heading.id ||= `dialog-name-${names++}`;
      // Written by hand, the attribute would vanish when the container is first drawn.
      container._addAriaLabelledBy(heading.id);
      headings.disconnect();
    }
  };
  const headings = new MutationObserver(name);
  headings.observe(panel, { childList: true, subtree: true });
  name();
}
