import { HttpErrorResponse } from '@angular/common/http';

const MOST_SERVER_ERRORS = 3;
const MOST_GATEWAY_ERRORS = 3;
const MOST_UNAUTHORIZED = 9;
const SHORTEST_WAIT = 500;
const LONGEST_WAIT = 6000;
const OVERLOAD_WAIT = 2500;

/** The failed tries of one write, by status. */
export type FailedTries = Partial<Record<number, number>>;

type Step =
  /** Nobody answered: nothing else would get through either. */
  | { kind: 'again'; wait: number }
  /** Others may fare better meanwhile. */
  | { kind: 'after others'; wait: number }
  | { kind: 'failed' };

/** What becomes of a write after a failed try, which `tries` counts already. */
export function nextStep(error: unknown, tries: FailedTries): Step {
  const status = statusOf(error);
  const count = tries[status] ?? 0;
  const all = Object.values(tries).reduce<number>((sum, each) => sum + (each ?? 0), 0);
  const wait = Math.min(SHORTEST_WAIT * 1.5 ** (all - 1), LONGEST_WAIT);
  switch (status) {
    case 401:
      return count > MOST_UNAUTHORIZED ? { kind: 'failed' } : { kind: 'again', wait };
    case 500:
      return count > MOST_SERVER_ERRORS
        ? { kind: 'failed' }
        : { kind: 'again', wait: Math.max(wait, OVERLOAD_WAIT) };
    case 503:
      return { kind: 'again', wait: Math.max(wait, OVERLOAD_WAIT) };
    case 502:
    case 504:
      return { kind: count >= MOST_GATEWAY_ERRORS ? 'after others' : 'again', wait };
    default:
      return status === 0 ? { kind: 'again', wait } : { kind: 'failed' };
  }
}

/** 0 for a request that got no answer or, without a token, was not even sent; -1 for a mistake of ours. */
export function statusOf(error: unknown): number {
  if (error instanceof HttpErrorResponse) {
    return error.status;
  }
  const text = error instanceof Error ? error.message : String(error);
  return text.startsWith('[Keycloak Service]') || (error as Partial<Error> | null)?.name === 'TimeoutError'
    ? 0
    : -1;
}
