import { InjectionToken, type Type } from '@angular/core';
import { ReplaySubject, type Observable } from 'rxjs';

/** What the opener handed to the dialog's component. */
export const DIALOG_DATA = new InjectionToken<unknown>('Data of the dialog');

/** A dialog's component, or how to load it: a large one need not be loaded before somebody opens it. */
export type DialogComponent<Component> = Type<Component> | (() => Promise<Type<Component>>);

/** One dialog, from the call that opens it: its code may still be on the way. Its component can inject this too. */
export class DialogReference<Component = unknown, Result = unknown> {
  componentInstance?: Component;
  /** What is told of it as a page view; none before its code is there. */
  name?: string;
  /** Neither the Escape key nor a click beside the dialog closes it. */
  disableClose = false;
  /** Going back does not close it either. */
  isPermanent = false;
  /** What the Escape key, a click beside the dialog and going back do. A dialog with unsaved input asks first. */
  leave = (): void => this.close();

  private readonly opened = new ReplaySubject<Component>(1);
  private readonly closed = new ReplaySubject<Result | undefined>(1);
  private closePanel?: () => void;
  private isClosed = false;

  /** One value: the component, once its code is there; none where the dialog was closed before. */
  afterOpened(): Observable<Component> {
    return this.opened;
  }

  /** One value: the result, or none where the dialog was left without one. */
  afterClosed(): Observable<Result | undefined> {
    return this.closed;
  }

  close(result?: Result): void {
    if (!this.isClosed) {
      this.isClosed = true;
      this.closePanel?.();
      this.opened.complete();
      this.closed.next(result);
      this.closed.complete();
    }
  }

  /** Called once the panel stands; false when the dialog was closed before. */
  attach(closePanel: () => void): boolean {
    this.closePanel = closePanel;
    if (this.isClosed) {
      closePanel();
    } else if (this.componentInstance) {
      this.opened.next(this.componentInstance);
    }
    return !this.isClosed;
  }
}

/** Any dialog that is open, whatever it holds and answers. */
export type OpenDialog = Pick<
  DialogReference,
  'afterClosed' | 'close' | 'disableClose' | 'isPermanent' | 'leave' | 'name'
>;
