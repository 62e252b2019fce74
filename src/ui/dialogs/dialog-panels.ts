import { Dialog, type CdkDialogContainer } from '@angular/cdk/dialog';
import { inject, Injectable, type Type } from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isSingleClick } from '@kavo/platform/page/single-click';
import { filter } from 'rxjs';
import { DIALOG_DATA, DialogReference, type OpenDialog } from './dialog-reference';
import { type DialogOptions } from './dialog-options';

/** Puts dialogs on the screen. Loaded with the first of them. */
@Injectable({ providedIn: 'root' })
export class DialogPanels {
  private readonly dialog = inject(Dialog);

  open<Component, Result>(
    component: Type<Component>,
    reference: DialogReference<Component, Result>,
    {
      data,
      autoFocus = true,
      closeOnNavigation = true,
      disableClose: _,
      isPermanent: _permanent,
      ...options
    }: DialogOptions,
  ): void {
    const opener = document.activeElement;
    let usesKeys = !!opener?.matches(':focus-visible');
    const panel = this.dialog.open(component, {
      backdropClass: 'kavo-backdrop',
      ...options,
      autoFocus: autoFocus ? 'first-tabbable' : 'dialog',
      restoreFocus: false,
      ariaModal: true,
      // Escape and backdrop ask the reference, whose flag may change while the dialog is open.
      disableClose: true,
      // The kit would close it before `CloseDialogOnBackGuard` sees that one is open, and the screen would go with it.
      closeOnNavigation: false,
      providers: [
        { provide: DialogReference, useValue: reference },
        { provide: DIALOG_DATA, useValue: data },
      ],
    });
    reference.componentInstance = panel.componentInstance ?? undefined;
    const onStep = () => reference.close();
    if (closeOnNavigation) {
      addEventListener('popstate', onStep);
    }
    panel.closed.subscribe(() => {
      removeEventListener('popstate', onStep);
      reference.close();
      if (usesKeys) {
        goBackTo(opener);
      }
    });
    panel.backdropClick.pipe(filter(isSingleClick)).subscribe(() => this.dismiss(reference));
    panel.keydownEvents.subscribe((event) => {
      if (event.key === 'Escape' && !event.defaultPrevented) {
        event.preventDefault();
        usesKeys = true;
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

/**
 * Whoever uses the keyboard goes on where they were, unless somebody has led them elsewhere. A field would call up the
 * keyboard of a phone.
 */
function goBackTo(opener: Element | null): void {
  const isElsewhere = document.activeElement && document.activeElement !== document.body;
  const isField = opener?.matches('input, textarea, [contenteditable]');
  if (opener instanceof HTMLElement && !isElsewhere && !(isField && isMobileDevice())) {
    opener.focus({ preventScroll: true });
  }
}

let names = 0;

/** Screen readers call a dialog by its first heading, as soon as that is there. */
function nameByHeading(panel: HTMLElement, container: CdkDialogContainer): void {
  const name = () => {
    const heading = panel.querySelector('h1, h2, [role=heading], .question p');
    if (heading) {
      heading.id ||= `dialog-name-${names++}`;
      // An attribute set on the element itself would vanish when the container is first drawn.
      container._addAriaLabelledBy(heading.id);
      headings.disconnect();
    }
  };
  const headings = new MutationObserver(name);
  headings.observe(panel, { childList: true, subtree: true });
  name();
}
