import { ErrorHandler, inject, Injectable, Injector, reflectComponentType } from '@angular/core';
import { EcondaService } from '@kavo/core/page-views/econda.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { type Text } from '@kavo/translations/text-key';
import { type Observable } from 'rxjs';
import { type AlertDialogData } from './alert-dialog.component';
import { type BottomSheetData, type BottomSheetResult } from './bottom-sheet-data';
import { type ConfirmDialogData } from './confirm-dialog.component';
import { type DialogOptions, type ModalOptions } from './dialog-options';
import { type DialogComponent, DialogReference, type OpenDialog } from './dialog-reference';
import { LastInput } from './last-input';
import { Layers } from './layers';

/** Every dialog of the app is opened here. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  readonly isMobile = isMobileDevice();
  /** The newest last. */
  readonly openDialogs: readonly OpenDialog[] = inject(Layers).open;

  private readonly layers = inject(Layers);
  private readonly input = inject(LastInput);
  private readonly injector = inject(Injector);
  private readonly pageViews = inject(EcondaService);
  private readonly errorHandler = inject(ErrorHandler);

  /** An opener for a full-screen page that is opened from several places. */
  fullScreenDialogBuilder<Component, Data, Result = unknown>(
    component: DialogComponent<Component>,
    defaults: DialogOptions = {},
  ) {
    return (data: Data, options: DialogOptions = {}): DialogReference<Component, Result> =>
      this.fullScreenDialog(component, data, { ...defaults, ...options });
  }

  /** Closes with true, false, or nothing when the question was not answered. */
  confirm(data: ConfirmDialogData, options: DialogOptions = {}): DialogReference<unknown, boolean> {
    return this.open(
      () => import('./confirm-dialog.component').then((m) => m.ConfirmDialogComponent),
      ['confirm-dialog', data.titleText].filter(Boolean).join(' '),
      {
        panelClass: 'confirm-dialog',
        hasBackdrop: true,
        data: { type: 'warn', ...data } satisfies ConfirmDialogData,
        ...options,
      },
    );
  }

  confirm$(data: ConfirmDialogData, options: DialogOptions = {}): Observable<boolean | undefined> {
    return this.confirm(data, options).afterClosed();
  }

  /**
   * Asks before something is sent, and stays until the server has answered. What `send` gives ends its tries when
   * `cancelled$` emits, and tells the user itself why it has failed.
   */
  confirmAndSend(
    data: ConfirmDialogData,
    send: (cancelled$: Observable<unknown>) => Observable<unknown>,
  ): DialogReference<unknown, boolean> {
    const question = this.confirm({
      ...data,
      onConfirmCallback: () =>
        send(question.afterClosed()).subscribe({
          next: () => question.close(true),
          error: () => question.close(),
        }),
    });
    return question;
  }

  /** The page views name its text, never its quotes. */
  info(data: AlertDialogData, options: DialogOptions = {}): DialogReference {
    return this.open(
      () => import('./alert-dialog.component').then((m) => m.AlertDialogComponent),
      `info-dialog ${data.contentText}`,
      { panelClass: 'confirm-dialog', hasBackdrop: true, data, ...options },
    );
  }

  info$(data: { contentText: Text }): Observable<unknown> {
    return this.info(data).afterClosed();
  }

  /** Covers the whole window on every device. */
  fullScreenDialog<Component, Result = unknown>(
    component: DialogComponent<Component>,
    data?: unknown,
    options: DialogOptions = {},
  ): DialogReference<Component, Result> {
    return this.open(component, undefined, {
      panelClass: 'kavo-modal',
      autoFocus: false,
      data,
      ...options,
    });
  }

  /** A page that covers the window on phones and lies on it as a box elsewhere. */
  modal<Component, Result = unknown>(
    component: DialogComponent<Component>,
    data?: unknown,
    { autoHeight = false, ...options }: ModalOptions = {},
  ): DialogReference<Component, Result> {
    return this.open(component, undefined, {
      panelClass: ['kavo-modal', ...(this.isMobile ? [] : ['responsive']), ...(autoHeight ? ['h-auto'] : [])],
      backdropClass: 'kavo-modal-backdrop',
      hasBackdrop: !this.isMobile,
      autoFocus: false,
      disableClose: this.isMobile,
      data,
      ...options,
    });
  }

  /** Actions that slide up from the bottom; closes with what was chosen. */
  bottomSheet(
    data: BottomSheetData,
    options: DialogOptions = {},
  ): DialogReference<unknown, BottomSheetResult> {
    return this.open(
      () => import('./bottom-sheet.component').then((m) => m.BottomSheetComponent),
      'kavo-bottom-sheet',
      { panelClass: 'kavo-sheet', hasBackdrop: true, autoFocus: false, data, ...options },
    );
  }

  private open<Component, Result>(
    component: DialogComponent<Component>,
    pageView: string | undefined,
    options: DialogOptions,
  ): DialogReference<Component, Result> {
    const reference = new DialogReference<Component, Result>();
    reference.disableClose = options.disableClose ?? false;
    reference.isPermanent = options.isPermanent ?? false;
    this.layers.add(reference);
    this.show(component, pageView, options, reference).catch((error: unknown) => {
      reference.close();
      this.errorHandler.handleError(error);
    });
    return reference;
  }

  private async show<Component, Result>(
    component: DialogComponent<Component>,
    pageView: string | undefined,
    options: DialogOptions,
    reference: DialogReference<Component, Result>,
  ): Promise<void> {
    const shownBefore = this.openDialogs.filter((dialog) => dialog.name);
    const isLeftBehind = this.input.followClick();
    const [type, { DialogPanels }] = await Promise.all([load(component), import('./dialog-panels')]);
    const name = pageView ?? reflectComponentType(type)?.selector ?? type.name;
    const isOpen = this.openDialogs.some((dialog) => dialog.name === name && !shownBefore.includes(dialog));
    // While the code was being loaded, another click has opened the same dialog, or has led away from its page.
    if (isOpen || isLeftBehind()) {
      reference.close();
    } else if (this.openDialogs.includes(reference)) {
      reference.name = name;
      this.pageViews.send({ content: name });
      this.injector.get(DialogPanels).open(type, reference, options);
    }
  }
}

function load<Component>(component: DialogComponent<Component>) {
  return isComponent(component) ? component : component();
}

function isComponent<Component>(
  component: DialogComponent<Component>,
): component is Exclude<DialogComponent<Component>, () => unknown> {
  return reflectComponentType(component as never) !== null;
}
