import { catchError, map, type Observable, of, type OperatorFunction } from 'rxjs';

export interface Success<T> {
  readonly tag: 'Success';
  readonly data: T;
}

export interface Failure<E> {
  readonly tag: 'Failure';
  readonly failure: E;
}

/** The outcome of one request inside a stream. */
export type Result<T, E = unknown> = Success<T> | Failure<E>;

const success = <T>(data: T): Success<T> => ({ tag: 'Success', data });
const failure = <E>(reason: E): Failure<E> => ({ tag: 'Failure', failure: reason });

export const Result = {
  Success: success,
  Failure: failure,
  isSuccess: <T, E>(result: Result<T, E> | null | undefined): result is Success<T> =>
    result?.tag === 'Success',
  isFailure: <T, E>(result: Result<T, E> | null | undefined): result is Failure<E> =>
    result?.tag === 'Failure',
  /** Turns values and the failure of a stream into results, so that it never fails. */
  pipe:
    <T>(): OperatorFunction<T, Result<T>> =>
    (source) =>
      source.pipe(
        map(success),
        catchError((error: unknown) => of(failure(error))),
      ),
  streamOps: {
    /** Turns values into results and lets a failure pass. */
    toResult: <T>(): OperatorFunction<T, Success<T>> => map(success),
    /** A success with the same value for whatever comes. */
    toStatic: <T>(value: T): OperatorFunction<unknown, Success<T>> => map(() => success(value)),
    /** Ends a failed stream with a value made from its error. */
    mapError:
      <T, R>(project: (error: unknown) => R): OperatorFunction<T, T | R> =>
      (source: Observable<T>) =>
        source.pipe(catchError((error: unknown) => of(project(error)))),
  },
};
