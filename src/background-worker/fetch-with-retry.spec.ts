import { fetchWithRetry } from './fetch-with-retry';

describe('fetchWithRetry', () => {
  const request = vi.fn<typeof fetch>();

  beforeEach(() => {
    vi.useFakeTimers();
    vi.stubGlobal('fetch', request.mockReset().mockRejectedValue(new TypeError('offline')));
  });
  afterEach(() => vi.useRealTimers());

  it('repeats after each pause until there is an answer, an error status included', async () => {
    const answer = fetchWithRetry('/x', {});
    await vi.advanceTimersByTimeAsync(499);
    expect(request).toHaveBeenCalledTimes(2);

    request.mockResolvedValue(new Response('', { status: 500 }));
    await vi.advanceTimersByTimeAsync(1);
    expect((await answer).status).toBe(500);
    expect(request).toHaveBeenCalledTimes(3);
  });

  it('gives up with the last failure', async () => {
    const failure = expect(fetchWithRetry('/x', {}, { attempts: 5, pause: 750 })).rejects.toThrow('offline');
    await vi.advanceTimersByTimeAsync(4 * 750);
    await failure;
    expect(request).toHaveBeenCalledTimes(5);
  });
});
