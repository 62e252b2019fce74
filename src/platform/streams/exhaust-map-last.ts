import { concatMap, defer, EMPTY, type Observable, type OperatorFunction, tap } from 'rxjs';

/** Runs one at a time. All that asks meanwhile is answered by one more run, which begins when the first has ended. */
export function exhaustMapLast<T, R>(project: (value: T) => Observable<R>): OperatorFunction<T, R> {
  return (source) =>
    defer(() => {
      let asked = 0;
      return source.pipe(
        tap(() => asked++),
        concatMap((value, index) => (index === asked - 1 ? project(value) : EMPTY)),
      );
    });
}
