import { EmptyError, first, type MonoTypeOperatorFunction, pipe, retry, throwError, timer } from 'rxjs';
import { endSilentTries } from './end-silent-tries';

export interface ServerRetryOptions {
  /** The first wait in milliseconds. */
  retryTimeoutMin?: number;
  /** The longest wait in milliseconds. */
  retryTimeoutMax?: number;
  /** How many answers with status 500 are followed by a retry. */
  retryCountMax?: number;
}

/** What is read of an error; one that did not come from a request has none of it. */
interface RequestError {
  status?: number;
  statusText?: string;
  url?: string | null;
  name?: string;
}

/** Of a server that is overloaded, or away while its gateway answers. */
const TROUBLED = [429, 500, 502, 503, 504];
const OVERLOAD_WAIT = 2500;
const MOST_UNAUTHORIZED = 10;
const ONLINE_CHECK_INTERVAL = 250;

/**
 * Repeats a request until the server has answered or refused it for good. Unlike `untilAnswered` it gives up after some
 * answers with status 500: for single things, such as one post, which the screen can do without. The counts belong to the
 * operator, so every request needs one of its own.
 */
export function retryServerErrors<T>({
  retryTimeoutMin = 500,
  retryTimeoutMax = 6000,
  retryCountMax = 3,
}: ServerRetryOptions = {}): MonoTypeOperatorFunction<T> {
  let serverErrors = 0;
  let unauthorized = 0;
  let wait = retryTimeoutMin;

  const shouldRetry = ({ status = 0, statusText, url }: RequestError): boolean => {
    if (serverErrors === retryCountMax) {
      return false;
    }
    if (serverErrors > 0) {
      wait *= 1.5;
    }
    if (status === 500) {
      serverErrors++;
    }
    if (TROUBLED.includes(status)) {
      wait = Math.max(wait, OVERLOAD_WAIT);
    }
    if (status === 503) {
      console.warn(`Request hit rate-limiting at url=${url}; reason=${statusText}`);
    }
    if (status === 401) {
      unauthorized++;
      return unauthorized < MOST_UNAUTHORIZED;
    }
    return TROUBLED.includes(status) || status < 400 || status > 499;
  };

  const delay = (error: RequestError | null | undefined) => {
    if (error?.name === 'TimeoutError') {
      console.warn('Request timeout: ', error);
    }
    // Without an answer the page is on its way to the one for times of maintenance.
    if (error instanceof EmptyError || !shouldRetry(error ?? {})) {
      return throwError(() => error);
    }
    wait = Math.min(wait, retryTimeoutMax);
    return timer(wait, ONLINE_CHECK_INTERVAL).pipe(first(() => navigator.onLine));
  };
  return pipe(endSilentTries<T>(), retry({ delay }));
}
