import { inject, Injectable, type OnDestroy } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { BehaviorSubject, type Observable } from 'rxjs';

type SnackbarType = 'neutral' | 'standard' | 'error';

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
export class SnackbarService implements OnDestroy {
  private readonly texts = inject(TextService);
  private readonly active = new BehaviorSubject<Snackbar | undefined>(undefined);
  private timer?: ReturnType<typeof setTimeout>;
  /** The name of what was asked for last, or an empty text. */
  private cutOffChange?: TextKey | '';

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
    if (this.cutOffChange !== undefined && type === 'error') {
      sessionStorage.setItem(NOT_SAVED_KEY, this.cutOffChange);
    }
    this.registerSnackbarForCleanup(snackbar);
    this.active.next(snackbar);
  }

  /** The server goes down for maintenance and takes the page along: nobody has the time to read an error any more. */
  cutOff(change: TextKey | '' = ''): void {
    this.cutOffChange = change;
  }

  /** Says on the next page what the former one had no time for. */
  tellCutOff(): void {
    const change = sessionStorage.getItem(NOT_SAVED_KEY) as TextKey | '' | null;
    if (change !== null) {
      const text = this.texts.get('MAINTENANCE.lastChange');
      this.dispatchError(change ? `${this.texts.get(change)}: ${text}` : text);
    }
  }

  closeSnackbar(): void {
    sessionStorage.removeItem(NOT_SAVED_KEY);
    clearTimeout(this.timer);
    this.active.next(undefined);
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
  }

  registerSnackbarForCleanup({ type }: Snackbar): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.closeSnackbar(), SHOWN_FOR[type]);
  }
}
