import { catchError, EMPTY, type MonoTypeOperatorFunction } from 'rxjs';
import { reportError } from './error-reporting';

/** Ends a failed request without a value. Inside an effect it keeps the failure from ending the effect. */
export function reportAndComplete<T>(): MonoTypeOperatorFunction<T> {
  return catchError((error: unknown) => {
    reportError(error);
    return EMPTY;
  });
}
