import { inject, Injectable, signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isGone } from '@kavo/core/http/error-status';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type TextKey, type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import {
  catchError,
  EMPTY,
  filter,
  finalize,
  from,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
} from 'rxjs';
import { saveNow } from './saves-under-way';

interface Deletion {
  title?: TextKey;
  question: TextKey;
  send: (id: string) => Observable<unknown>;
}

/** Deletes for good what administrators look after. */
@Injectable({ providedIn: 'root' })
export class DeletionService {
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);
  private readonly texts = inject(TextService);

  /** The ids of what the server is deleting. */
  readonly underWay = signal<ReadonlySet<string>>(new Set());

  /** Asks first, and names them. Emits the id of each that is gone; what fails is told. */
  delete(
    records: readonly { id: string; name: string }[],
    { title, question, send }: Deletion,
  ): Observable<string> {
    const names = records.map(({ name }) => name).join('\n');
    return this.dialogs
      .confirm$({
        titleText: title,
        contentText: `${this.texts.get(question)}\n\n${names}` as TranslatedText,
        confirmButtonText: 'ADMIN_DASHBOARD.GENERAL.delete',
      })
      .pipe(
        filter(Boolean),
        switchMap(() => from(records)),
        mergeMap(({ id }) => {
          this.underWay.update((ids) => new Set(ids).add(id));
          return saveNow(send(id)).pipe(
            map(() => id),
            catchError((error: unknown) => {
              if (isGone(error)) {
                // Somebody else was quicker.
                return of(id);
              }
              reportError(error);
              this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
              return EMPTY;
            }),
            finalize(() => this.underWay.update((ids) => new Set([...ids].filter((each) => each !== id)))),
          );
        }),
      );
  }
}
