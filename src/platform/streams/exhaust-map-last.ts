import { exhaustMap, finalize, type Observable, type OperatorFunction, Subject, throttle } from 'rxjs';

/** Runs one at a time. All that asks meanwhile is answered by one more run, which begins when the first has ended. */
export function exhaustMapLast<T, R>(project: (value: T) => Observable<R>): OperatorFunction<T, R> {
  return (source) => {
    const ended = new Subject<void>();
    return source.pipe(
      throttle(() => ended, { leading: true, trailing: true }),
      exhaustMap((value) => project(value).pipe(finalize(() => ended.next()))),
    );
  };
}
