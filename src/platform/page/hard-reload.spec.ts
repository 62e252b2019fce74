import { hardReload } from './hard-reload';

describe('hardReload', () => {
  const reload = vi.fn();
  const haveWorkers = (getRegistrations: () => Promise<unknown[]>, onLine = true) =>
    vi.stubGlobal('navigator', { onLine, serviceWorker: { getRegistrations } });

  beforeEach(() => {
    reload.mockReset();
    vi.stubGlobal('location', { reload });
  });

  it('waits until the background workers are gone', async () => {
    let leave!: (isGone: boolean) => void;
    const unregister = () => new Promise((resolve) => (leave = resolve));
    haveWorkers(async () => [{ unregister }]);

    const isOver = hardReload();
    await Promise.resolve();
    expect(reload).not.toHaveBeenCalled();
    leave(true);
    await isOver;
    expect(reload).toHaveBeenCalledOnce();
  });

  it('brings the newest build also from a worker that does not go, and waits for no server that hangs', async () => {
    vi.useFakeTimers();
    const unregister = () => new Promise(() => undefined);
    haveWorkers(async () => [{ unregister }]);
    const stored = new Map([['/index.html?revision=1', 'former']]);
    const store = {
      keys: async () => [...stored.keys()],
      put: async (key: string, page: Response) => stored.set(key, await page.text()),
    };
    vi.stubGlobal('caches', { keys: async () => ['files'], open: async () => store });
    vi.stubGlobal(
      'fetch',
      vi.fn().mockResolvedValueOnce(new Response('newest')).mockReturnValue(unregister()),
    );
    reload.mockImplementationOnce(() => expect([...stored.values()]).toEqual(['newest']));

    void hardReload();
    await vi.advanceTimersByTimeAsync(1000);
    expect(reload).toHaveBeenCalledOnce();

    void hardReload();
    await vi.advanceTimersByTimeAsync(11_000);
    expect(reload).toHaveBeenCalledTimes(2);
    vi.useRealTimers();
  });

  it('reloads also when the background workers cannot be listed', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    haveWorkers(() => Promise.reject(new Error('denied')));
    await hardReload();

    expect(reload).toHaveBeenCalledOnce();
  });

  it('leaves the background workers alone without a network, which only they can do without', async () => {
    const unregister = vi.fn();
    haveWorkers(async () => [{ unregister }], false);
    await hardReload();

    expect(reload).toHaveBeenCalledOnce();
    expect(unregister).not.toHaveBeenCalled();
  });
});
