import { Dialog, type CdkDialogContainer } from '@angular/cdk/dialog';
import { inject, Injectable, type Type } from '@angular/core';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { filter } from 'rxjs';
import { type DialogOptions } from './dialog-options';
import { DIALOG_DATA, DialogReference } from './dialog-reference';
import { Layers } from './layers';

/** Puts dialogs on the screen. Loaded with the first of them. */
@Injectable({ providedIn: 'root' })
export class DialogPanels {
  private readonly dialog = inject(Dialog);
  private readonly layers = inject(Layers);

  open<Component, Result>(
    component: Type<Component>,
    reference: DialogReference<Component, Result>,
    { data, autoFocus = true, disableClose: _, isPermanent: _permanent, ...options }: DialogOptions,
  ): void {
    const panel = this.dialog.open(component, {
      backdropClass: 'kavo-backdrop',
      ...options,
      autoFocus: autoFocus ? 'first-tabbable' : 'dialog',
      ariaModal: true,
      // All of this is up to the layers.
      restoreFocus: false,
      disableClose: true,
      closeOnNavigation: false,
      providers: [
        { provide: DialogReference, useValue: reference },
        { provide: DIALOG_DATA, useValue: data },
      ],
    });
    reference.componentInstance = panel.componentInstance ?? undefined;
    panel.closed.subscribe(() => reference.close());
    panel.backdropClick.pipe(filter(() => !reference.disableClose)).subscribe(() => reference.leave());
    nameByHeading(panel.overlayRef.overlayElement, panel.containerInstance as CdkDialogContainer);
    this.layers.show(reference, panel.overlayRef.hostElement);
    reference.attach(() => panel.close());
  }
}

/** Screen readers call a dialog by its first heading, as soon as that is there. */
function nameByHeading(panel: HTMLElement, container: CdkDialogContainer): void {
  const name = () => {
    const heading = panel.querySelector('h1, h2, [role=heading], .question p');
    if (heading) {
      heading.id ||= uniqueId('dialog-name');
      // An attribute set on the element itself would vanish when the container is first drawn.
      container._addAriaLabelledBy(heading.id);
      headings.disconnect();
    }
  };
  const headings = new MutationObserver(name);
  headings.observe(panel, { childList: true, subtree: true });
  name();
}
