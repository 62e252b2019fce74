import { DestroyRef, inject } from '@angular/core';
import { type DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { catchError, EMPTY, filter, type Observable, switchMap } from 'rxjs';
import { saveNow } from './saves-under-way';

/**
 * Has something new described in a dialog, and creates it. `create` tells of a failure by itself and ends without a value
 * then; the dialog opens again as it was left, unless its user has gone to another page.
 */
export function creation<Description, Created>(
  describe: (draft?: Description) => DialogReference<unknown, Description>,
  create: (description: Description) => Observable<Created>,
): () => Observable<Created> {
  const page = inject(DestroyRef);
  const ask = (draft?: Description): Observable<Created> =>
    describe(draft)
      .afterClosed()
      .pipe(
        filter((description) => description !== undefined),
        switchMap((description) =>
          saveNow(create(description)).pipe(catchError(() => (page.destroyed ? EMPTY : ask(description)))),
        ),
      );
  return () => ask();
}
