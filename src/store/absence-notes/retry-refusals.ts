import { HttpErrorResponse } from '@angular/common/http';
import { retryHttp } from '@kavo/core/http/retry-http';
import { type MonoTypeOperatorFunction } from 'rxjs';

const MOST_REFUSALS = 3;

/** Waits a lost connection out, but a server that refuses gets three more tries only: somebody waits for the outcome. */
export function retryRefusals<T>(): MonoTypeOperatorFunction<T> {
  let refusals = 0;
  return retryHttp({
    abortCondition: (error) =>
      error instanceof HttpErrorResponse && error.status !== 0 && ++refusals > MOST_REFUSALS,
  });
}
