import { DestroyRef, inject, type Signal, signal } from '@angular/core';
import { type DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { catchError, defer, EMPTY, filter, finalize, type Observable, switchMap, tap } from 'rxjs';
import { saveNow } from './saves-under-way';

/** What is being created of one kind. A service holds it, for it goes on when the page is left and opened again. */
export class CreationState<Description> {
  readonly isUnderWay = signal(false);
  /** What could not be created, until it is described anew. */
  refused?: Description;
}

export interface Creation<Created> {
  /** Asks for a description, and emits what the server has made of it. */
  start: () => Observable<Created>;
  /** It is described, but not there yet. */
  isUnderWay: Signal<boolean>;
}

/**
 * Has something new described in a dialog, and creates it. `create` tells of a failure by itself and ends without a value
 * then; the dialog opens again as it was left. Whoever has gone to another page finds all of it in the next one.
 */
export function creation<Description, Created>(
  state: CreationState<Description>,
  describe: (draft?: Description) => DialogReference<unknown, Description>,
  create: (description: Description) => Observable<Created>,
): Creation<Created> {
  const page = inject(DestroyRef);
  const send = (description: Description) =>
    defer(() => {
      state.isUnderWay.set(true);
      return saveNow(create(description));
    }).pipe(finalize(() => state.isUnderWay.set(false)));
  const start = (): Observable<Created> =>
    describe(state.refused)
      .afterClosed()
      .pipe(
        tap(() => (state.refused = undefined)),
        filter((description) => description !== undefined),
        switchMap((description) =>
          send(description).pipe(
            catchError(() => {
              state.refused = description;
              return page.destroyed ? EMPTY : start();
            }),
          ),
        ),
      );
  return { start, isUnderWay: state.isUnderWay };
}
