import { filter, map, type MonoTypeOperatorFunction, type OperatorFunction, tap } from 'rxjs';

/** Drops what is `undefined`; `null` is a value and passes. */
export function filterDefined<T>(): OperatorFunction<T | undefined, T> {
  return filter((value): value is T => value !== undefined);
}

/** Maps every element of each list. */
export function mapEach<T, R>(project: (element: T) => R): OperatorFunction<readonly T[], R[]> {
  return map((list) => list.map((element) => project(element)));
}

/** Tells of a failure, which then travels on. */
export function tapError<T>(listener: (error: unknown) => void): MonoTypeOperatorFunction<T> {
  return tap({ error: listener });
}
