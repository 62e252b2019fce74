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

/** One short message at a time, above every screen; a new one takes the place of the one before. */
@Injectable({ providedIn: 'root' })
export class SnackbarService {
  private readonly active = new BehaviorSubject<Snackbar | undefined>(undefined);
  private timer?: ReturnType<typeof setTimeout>;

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
    this.registerSnackbarForCleanup(snackbar);
    this.active.next(snackbar);
  }

  closeSnackbar(): void {
    clearTimeout(this.timer);
    this.active.next(undefined);
  }

  registerSnackbarForCleanup({ type }: Snackbar): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.closeSnackbar(), SHOWN_FOR[type]);
  }
}
