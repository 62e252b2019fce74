import { defer, throwError } from 'rxjs';
import { retryServerErrors } from './retry-server-errors';

describe('retryServerErrors', () => {
  beforeEach(() => {
    vi.useFakeTimers({ now: 0 });
    vi.spyOn(console, 'warn').mockReturnValue();
  });
  afterEach(() => void vi.useRealTimers());

  /** Answers one status after the other, the last one for ever, and gives the waits between the tries. */
  function waitsFor(statuses: number[]) {
    const tries: number[] = [];
    const onError = vi.fn();
    const request = defer(() => {
      const status = statuses[tries.length] ?? statuses.at(-1);
      tries.push(Date.now());
      return throwError(() => ({ status }));
    });
    const subscription = request.pipe(retryServerErrors()).subscribe({ error: onError });
    vi.advanceTimersByTime(60_000);
    subscription.unsubscribe();
    return { waits: tries.slice(1).map((time, index) => time - (tries[index] ?? 0)), onError };
  }

  it.each([
    { name: 'the fourth server error', statuses: [500], waits: [2500, 3750, 5625] },
    { name: 'the tenth refused token', statuses: [401], waits: Array(9).fill(500) },
    { name: 'a request that the server refuses', statuses: [0, 404], waits: [500] },
  ])('gives up after $name', ({ statuses, waits }) => {
    const result = waitsFor(statuses);

    expect(result.waits).toEqual(waits);
    expect(result.onError).toHaveBeenCalledExactlyOnceWith({ status: statuses.at(-1) });
  });

  it.each([
    { name: 'no answer', statuses: [0], waits: [500, 500, 500] },
    { name: 'an overloaded server', statuses: [503, 429], waits: [2500, 2500, 2500] },
    { name: 'a gateway without its server', statuses: [502, 504], waits: [2500, 2500, 2500] },
    { name: 'no answer after a server error', statuses: [500, 0], waits: [2500, 3750, 5625, 6000, 6000] },
  ])('goes on after $name', ({ statuses, waits }) => {
    const result = waitsFor(statuses);

    expect(result.waits.slice(0, waits.length)).toEqual(waits);
    expect(result.onError).not.toHaveBeenCalled();
  });

  it('looks for the network every 250 ms once the wait is over', () => {
    vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => Date.now() >= 1100);

    expect(waitsFor([0]).waits[0]).toBe(1250);
  });
});
