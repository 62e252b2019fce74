import { Injectable } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { BehaviorSubject, type Observable } from 'rxjs';

export type SnackbarType = 'neutral' | 'standard' | 'error';

/** A text as it is, or the key of one. */
type Message =
  [message: string, opts?: { withTranslation: false }] | [key: TextKey, opts: { withTranslation: true }];

export interface Snackbar {
  type: SnackbarType;
  message: string;
  opts: { withTranslation: boolean };
}

const SHOWN_FOR: Record<SnackbarType, number> = { neutral: 3500, standard: 3500, error: 4000 };

const NOT_SAVED_KEY = 'change_not_saved';

/** One short message at a time, above every screen; a new one takes the place of the one before. */
@Injectable({ providedIn: 'root' })
export class SnackbarService {
  private readonly active = new BehaviorSubject<Snackbar | undefined>(undefined);
  private timer?: ReturnType<typeof setTimeout>;
  private isCutOff = false;

  readonly activeSnackbar$: Observable<Snackbar | undefined> = this.active;

  dispatchNeutral(...message: Message): void {
    this.dispatch('neutral', ...message);
  }

  dispatchStandard(...message: Message): void {
    this.dispatch('standard', ...message);
  }

  dispatchError(...message: Message): void {
    this.dispatch('error', ...message);
  }

  dispatch(type: SnackbarType, ...[message, opts = { withTranslation: false }]: Message): void {
    const snackbar = { type, message, opts };
    if (this.isCutOff && type === 'error') {
      sessionStorage.setItem(NOT_SAVED_KEY, 'true');
    }
    this.registerSnackbarForCleanup(snackbar);
    this.active.next(snackbar);
  }

  /** The server goes down for maintenance and takes the page along: nobody has the time to read an error any more. */
  cutOff(): void {
    this.isCutOff = true;
  }

  /** Says on the next page what the former one had no time for. */
  tellCutOff(): void {
    if (sessionStorage.getItem(NOT_SAVED_KEY)) {
      this.dispatchError('MAINTENANCE.lastChange', { withTranslation: true });
    }
  }

  closeSnackbar(): void {
    sessionStorage.removeItem(NOT_SAVED_KEY);
    clearTimeout(this.timer);
    this.active.next(undefined);
  }

  registerSnackbarForCleanup({ type }: Snackbar): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.closeSnackbar(), SHOWN_FOR[type]);
  }
}
