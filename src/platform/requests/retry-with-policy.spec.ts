import { defer, throwError } from 'rxjs';
import { createRetryPolicy, type RetryPolicyOptions } from './retry-policy';
import { retryWithPolicy } from './retry-with-policy';

describe('createRetryPolicy', () => {
  it('lets the waits grow up to the longest one and adds the jitter after that', () => {
    const policy = createRetryPolicy({ jitter: () => 100 });
    const waits = Array.from({ length: 12 }, () => policy.pullRetry());

    expect(waits.slice(0, 5).map((wait) => Number(wait.toFixed(2)))).toEqual([400, 490, 607, 759.1, 956.83]);
    expect(waits.at(-1)).toBe(5100);
  });
});

describe('retryWithPolicy', () => {
  beforeEach(() => void vi.useFakeTimers({ now: 0 }));
  afterEach(() => void vi.useRealTimers());

  /** Subscribes to a source that always fails and notes when it was tried and what came out. */
  function failAgainAndAgain(options?: RetryPolicyOptions) {
    const tries: number[] = [];
    const onError = vi.fn();
    const source = defer(() => {
      tries.push(Date.now());
      return throwError(() => `failure ${tries.length}`);
    });
    const subscription = source.pipe(retryWithPolicy(options)).subscribe({ error: onError });
    return { tries, onError, subscription };
  }

  it('passes the last error on when the policy allows no more retries', () => {
    const { tries, onError } = failAgainAndAgain({ retryLimit: 3 });
    vi.advanceTimersByTime(60_000);

    expect(tries).toEqual([0, 300, 690, 1197]);
    expect(onError).toHaveBeenCalledExactlyOnceWith('failure 4');
  });

  it.each<RetryPolicyOptions>([
    { retryCondition: (error) => error !== 'failure 2' },
    { abortCondition: (error) => error === 'failure 2' },
  ])('gives up at once on an error that must not be retried', (options) => {
    const { onError } = failAgainAndAgain(options);
    vi.advanceTimersByTime(300);

    expect(onError).toHaveBeenCalledExactlyOnceWith('failure 2');
  });

  it('waits for the network after the wait', () => {
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    const { tries } = failAgainAndAgain();
    vi.advanceTimersByTime(60_000);
    expect(tries).toEqual([0]);

    onLine.mockReturnValue(true);
    window.dispatchEvent(new Event('online'));
    expect(tries).toEqual([0, 60_000]);
  });

  it('tries no more when nobody listens', () => {
    const { tries, subscription } = failAgainAndAgain();
    subscription.unsubscribe();
    vi.advanceTimersByTime(60_000);

    expect(tries).toEqual([0]);
  });
});
