import { hardReload } from './hard-reload';

const never = () => new Promise<never>(() => undefined);
const startPage = '<kavo-root></kavo-root>';

describe('hardReload', () => {
  const reload = vi.fn();
  const server = vi.fn<() => Promise<Response>>();
  const haveWorkers = (getRegistrations: () => Promise<unknown[]>) =>
    vi.stubGlobal('navigator', { serviceWorker: { getRegistrations } });

  beforeEach(() => {
    reload.mockReset();
    server.mockReset().mockImplementation(async () => new Response(startPage));
    vi.stubGlobal('location', { reload });
    vi.stubGlobal('fetch', server);
  });
  afterEach(() => vi.useRealTimers());

  it('waits until the background workers are gone', async () => {
    let leave!: (isGone: boolean) => void;
    const unregister = vi.fn(() => new Promise((resolve) => (leave = resolve)));
    haveWorkers(async () => [{ unregister }]);

    const isOver = hardReload();
    await vi.waitFor(() => expect(unregister).toHaveBeenCalledOnce());
    expect(reload).not.toHaveBeenCalled();
    leave(true);
    await isOver;
    expect(reload).toHaveBeenCalledOnce();
  });

  it.each([
    ['the newest build', startPage, startPage],
    ['no page of somebody else', 'Sign in to this network', 'former'],
  ])('has a worker that does not go answer with %s', async (_, answer, expected) => {
    vi.useFakeTimers();
    haveWorkers(async () => [{ unregister: never }]);
    const stored = new Map([['/index.html?revision=1', 'former']]);
    const store = {
      keys: async () => [...stored.keys()],
      put: async (key: string, page: Response) => stored.set(key, await page.text()),
    };
    vi.stubGlobal('caches', { keys: async () => ['files'], open: async () => store });
    server.mockResolvedValue(new Response(answer));
    reload.mockImplementation(() => expect([...stored.values()]).toEqual([expected]));

    const isOver = hardReload();
    await vi.advanceTimersByTimeAsync(1000);
    await isOver;
    expect(reload).toHaveBeenCalledOnce();
  });

  it('reloads also when the background workers cannot be listed', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    haveWorkers(() => Promise.reject(new Error('denied')));
    await hardReload();

    expect(reload).toHaveBeenCalledOnce();
  });

  it.each<[string, () => Promise<Response>]>([
    ['cannot be reached', () => Promise.reject(new TypeError('Failed to fetch'))],
    ['is in trouble', async () => new Response(startPage, { status: 500 })],
    ['hangs', never],
  ])('leaves the background workers, which can do without it, while the server %s', async (_, answer) => {
    vi.useFakeTimers();
    const unregister = vi.fn();
    haveWorkers(async () => [{ unregister }]);
    server.mockImplementation(answer);
    const isOver = hardReload();
    await vi.advanceTimersByTimeAsync(10_000);
    await isOver;

    expect(reload).toHaveBeenCalledOnce();
    expect(unregister).not.toHaveBeenCalled();
  });
});
