interface RandomDelayOptions {
  steps?: number;
  from?: number;
  to?: number;
}

/** One of some evenly spaced waits in milliseconds, so that many clients don't come back at the same moment. */
export function randomDelay({ steps = 20, from = 1000, to = 10000 }: RandomDelayOptions = {}): number {
  if (steps < 2) {
    throw new RangeError('A random delay needs at least two steps');
  }
  if (to <= from) {
    throw new RangeError('A random delay must end after it begins');
  }
  if (from < 0) {
    throw new RangeError('A random delay cannot be negative');
  }
  const step = Math.floor((to - from) / (steps - 1));
  return from + Math.floor(Math.random() * steps) * step;
}
