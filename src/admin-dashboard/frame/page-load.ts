import { computed, signal, type WritableSignal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isGone } from '@kavo/core/http/error-status';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { catchError, combineLatest, defer, of, startWith, Subject, switchMap, type Observable } from 'rxjs';

const FAILING = Symbol('failing');

export interface PageLoad<T> {
  /** Nothing until it is there; the page changes it further. */
  readonly value: WritableSignal<T | undefined>;
  /** For so long that one is told; it may be tried further. */
  readonly hasFailed: () => boolean;
  /** There is nothing to load any more. */
  readonly isGone: () => boolean;
  retry(): void;
}

/**
 * What a page of the admin area shows, loaded when it opens and again whenever `keyOf` gives something else. Until it is
 * there, a `<kavo-page-load [load]="…">` stands in its place.
 */
export function pageLoad<Key, T>(keyOf: () => Key, request: (key: Key) => Observable<T>): PageLoad<T> {
  const value = signal<T | undefined>(undefined);
  const hasFailed = signal(false);
  const isDeleted = signal(false);
  const retries = new Subject<void>();
  combineLatest([toObservable(computed(keyOf)), retries.pipe(startWith(undefined))])
    .pipe(
      switchMap(([key]) => {
        value.set(undefined);
        hasFailed.set(false);
        isDeleted.set(false);
        return loadPatiently(
          defer(() => request(key)),
          () => FAILING,
        ).pipe(
          catchError((error: unknown) => {
            reportError(error);
            isDeleted.set(isGone(error));
            return of(FAILING);
          }),
        );
      }),
      takeUntilDestroyed(),
    )
    .subscribe((answer) => {
      hasFailed.set(answer === FAILING);
      if (answer !== FAILING) {
        value.set(answer as T);
      }
    });
  return { value, hasFailed, isGone: isDeleted, retry: () => retries.next() };
}
