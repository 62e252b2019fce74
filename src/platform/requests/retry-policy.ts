export interface RetryPolicyOptions {
  /** The most retries; without it there is no end. */
  retryLimit?: number;
  /** The first wait in milliseconds. */
  startDelay?: number;
  /** By what each further wait grows. */
  backOffFactor?: number;
  /** The longest wait in milliseconds, before `jitter` is added. */
  maxDelay?: number;
  retryCondition?: (error: unknown) => boolean;
  abortCondition?: (error: unknown) => boolean;
  /** Milliseconds added to every wait, which it is told. */
  jitter?: (wait: number) => number;
}

export interface RetryPolicy {
  shouldRetry(error: unknown): boolean;
  /** Counts one retry and gives the wait before it. */
  pullRetry(): number;
}

/** Decides about retries over its whole life: a success in between does not reset its count. */
export function createRetryPolicy({
  retryLimit = Number.MAX_SAFE_INTEGER,
  startDelay = 300,
  backOffFactor = 1.3,
  maxDelay = 5000,
  retryCondition = () => true,
  abortCondition = () => false,
  jitter = () => 0,
}: RetryPolicyOptions = {}): RetryPolicy {
  let retries = 0;
  return {
    shouldRetry: (error) => retries < retryLimit && retryCondition(error) && !abortCondition(error),
    pullRetry: () => {
      const wait = Math.min(startDelay * backOffFactor ** retries++, maxDelay);
      return wait + jitter(wait);
    },
  };
}
