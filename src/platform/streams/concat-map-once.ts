import { concatMap, defer, filter, finalize, type Observable, type OperatorFunction, tap } from 'rxjs';

/** One after the other. What is asked for again while it waits or runs is dropped. */
export function concatMapOnce<T, R>(
  keyOf: (value: T) => string,
  project: (value: T) => Observable<R>,
): OperatorFunction<T, R> {
  return (source) =>
    defer(() => {
      const asked = new Set<string>();
      return source.pipe(
        filter((value) => !asked.has(keyOf(value))),
        tap((value) => asked.add(keyOf(value))),
        concatMap((value) => project(value).pipe(finalize(() => asked.delete(keyOf(value))))),
      );
    });
}
