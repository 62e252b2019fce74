import { hardReload } from './hard-reload';

describe('hardReload', () => {
  const reload = vi.fn();

  beforeEach(() => {
    reload.mockReset();
    vi.stubGlobal('location', { reload });
  });

  it('drops the background workers without waiting for them', async () => {
    const unregister = vi.fn(() => new Promise<never>(() => undefined));
    vi.stubGlobal('navigator', {
      serviceWorker: { getRegistrations: async () => [{ unregister }, { unregister }] },
    });
    await hardReload();

    expect(unregister).toHaveBeenCalledTimes(2);
    expect(reload).toHaveBeenCalledOnce();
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
