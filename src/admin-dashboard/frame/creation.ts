import { DestroyRef, inject, type Signal, signal } from '@angular/core';
import { type DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { catchError, defer, EMPTY, filter, finalize, type Observable, switchMap } from 'rxjs';
import { saveNow } from './saves-under-way';

export interface Creation<Created> {
  /** Asks for a description, and emits what the server has made of it. */
  start: () => Observable<Created>;
  /** It is described, but not there yet. */
  isUnderWay: Signal<boolean>;
}

/**
 * Has something new described in a dialog, and creates it. `create` tells of a failure by itself and ends without a value
 * then; the dialog opens again as it was left, unless its user has gone to another page.
 */
export function creation<Description, Created>(
  describe: (draft?: Description) => DialogReference<unknown, Description>,
  create: (description: Description) => Observable<Created>,
): Creation<Created> {
  const page = inject(DestroyRef);
  const isUnderWay = signal(false);
  const send = (description: Description) =>
    defer(() => {
      isUnderWay.set(true);
      return saveNow(create(description));
    }).pipe(finalize(() => isUnderWay.set(false)));
  const ask = (draft?: Description): Observable<Created> =>
    describe(draft)
      .afterClosed()
      .pipe(
        filter((description) => description !== undefined),
        switchMap((description) =>
          send(description).pipe(catchError(() => (page.destroyed ? EMPTY : ask(description)))),
        ),
      );
  return { start: () => ask(), isUnderWay: isUnderWay.asReadonly() };
}
