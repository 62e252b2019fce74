import {
  concatMap,
  defer,
  filter,
  finalize,
  groupBy,
  mergeMap,
  type Observable,
  type OperatorFunction,
  pipe,
  tap,
} from 'rxjs';

/** Values of one key go one after the other, so that the last word also comes last; other keys do not wait for them. */
export const concatMapBy = <T, R>(
  keyOf: (value: T) => string,
  project: (value: T) => Observable<R>,
): OperatorFunction<T, R> =>
  pipe(
    groupBy(keyOf),
    mergeMap((ofKey) => ofKey.pipe(concatMap(project))),
  );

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
