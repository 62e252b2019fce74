import { Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';

export type SnackbarType = 'neutral' | 'standard' | 'error';

export interface SnackbarOptions {
  /** The message is the key of a text. */
  withTranslation: boolean;
}

export interface Snackbar {
  type: SnackbarType;
  message: string;
  opts: SnackbarOptions;
}

const SHOWN_FOR: Record<SnackbarType, number> = { neutral: 3500, standard: 3500, error: 4000 };
const AS_IT_IS: SnackbarOptions = { withTranslation: false };

/** One short message at a time, above every screen; a new one takes the place of the one before. */
@Injectable({ providedIn: 'root' })
export class SnackbarService {
  private readonly active = new BehaviorSubject<Snackbar | undefined>(undefined);
  private timer?: ReturnType<typeof setTimeout>;

  readonly activeSnackbar$: Observable<Snackbar | undefined> = this.active;

  dispatchNeutral(message: string, opts?: SnackbarOptions): void {
    this.dispatch('neutral', message, opts);
  }

  dispatchStandard(message: string, opts?: SnackbarOptions): void {
    this.dispatch('standard', message, opts);
  }

  dispatchError(message: string, opts?: SnackbarOptions): void {
    this.dispatch('error', message, opts);
  }

  dispatch(type: SnackbarType, message: string, opts = AS_IT_IS): void {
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
