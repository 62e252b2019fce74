import { hardReload } from './hard-reload';

describe('hardReload', () => {
  const reload = vi.fn();

  beforeEach(() => {
    reload.mockReset();
    vi.stubGlobal('location', { reload });
  });

  it('waits until the background workers are gone, but not for ever', async () => {
    vi.useFakeTimers();
    let leave!: (isGone: boolean) => void;
    const unregister = vi
      .fn()
      .mockReturnValueOnce(new Promise((resolve) => (leave = resolve)))
      .mockReturnValue(new Promise(() => undefined));
    vi.stubGlobal('navigator', { serviceWorker: { getRegistrations: async () => [{ unregister }] } });

    void hardReload();
    await vi.advanceTimersByTimeAsync(500);
    expect(reload).not.toHaveBeenCalled();
    leave(true);
    await vi.advanceTimersByTimeAsync(0);
    expect(reload).toHaveBeenCalledOnce();

    void hardReload();
    await vi.advanceTimersByTimeAsync(1000);
    expect(reload).toHaveBeenCalledTimes(2);
    vi.useRealTimers();
  });

  it('reloads also when the background workers cannot be listed', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.stubGlobal('navigator', {
      serviceWorker: { getRegistrations: () => Promise.reject(new Error('denied')) },
    });
    await hardReload();

    expect(reload).toHaveBeenCalledOnce();
  });
});
