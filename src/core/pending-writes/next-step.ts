import { statusOf } from '../http/error-status';

const MOST_SERVER_ERRORS = 3;
const MOST_UNAUTHORIZED = 9;
const SHORTEST_WAIT = 500;
const LONGEST_WAIT = 6000;
const OVERLOAD_WAIT = 2500;
const GROWTH = 1.5;
/**
 * Some two minutes. A gateway that refuses one write so often, while it lets others through, is not down: it never lets this
 * one through, and what waits behind it has to go on.
 */
const MOST_PASSED_OVER = 20;

/** The failed tries of one write, by status. */
export type FailedTries = Partial<Record<number, number>>;

/**
 * How long a write is to wait for its next try, in milliseconds, or that it has failed for good. `tries` counts the error
 * already; `passedOver` tells how many tries a gateway has refused while it let others through.
 */
export function nextStep(error: unknown, tries: FailedTries, passedOver = 0): number | 'failed' {
  const status = statusOf(error);
  const count = tries[status] ?? 0;
  const all = Object.values(tries).reduce<number>((sum, each) => sum + (each ?? 0), 0);
  const wait = Math.min(SHORTEST_WAIT * GROWTH ** (all - 1), LONGEST_WAIT);
  switch (status) {
    case 0:
      return wait;
    case 401:
      return count > MOST_UNAUTHORIZED ? 'failed' : wait;
    case 500:
      return count > MOST_SERVER_ERRORS ? 'failed' : OVERLOAD_WAIT * GROWTH ** (count - 1);
    // So many write at once that the gateway lets nobody through for a while, as after an outage.
    case 429:
      return Math.max(wait, OVERLOAD_WAIT);
    case 503:
      return passedOver >= MOST_PASSED_OVER ? 'failed' : Math.max(wait, OVERLOAD_WAIT);
    case 502:
    case 504:
      return passedOver >= MOST_PASSED_OVER ? 'failed' : wait;
    default:
      return 'failed';
  }
}
