import { keyValueStore } from '../databases/key-value-store';
import { installedRuntimeConfig, RUNTIME_CONFIG_KEY } from '../runtime-config/runtime-config';
import { TokenStorage } from '../sign-in/token-storage';
import { initEnvironment } from './init-environment';
import { reloadOnce } from './reload-once';

describe('the start with a configuration that has changed', () => {
  const reload = vi.fn();

  beforeEach(() => {
    reload.mockReset();
    sessionStorage.clear();
    vi.stubGlobal('location', { reload });
  });

  it('goes on with the old one, signs out of a former tenant and reloads with the new one', async () => {
    const [former, current] = [{ tenant: 'acme' }, { tenant: 'apex', tasksEnabled: true }];
    await keyValueStore.put(RUNTIME_CONFIG_KEY, former);
    TokenStorage.setItem('refresh_token', 'of acme');
    vi.stubGlobal('fetch', () => Promise.resolve(Response.json(current)));

    await initEnvironment();
    expect(installedRuntimeConfig()).toEqual(former);
    await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
    expect(await keyValueStore.get(RUNTIME_CONFIG_KEY)).toEqual(current);
    expect(TokenStorage.getItem('refresh_token')).toBeNull();
  });

  it('goes on with the old one where somebody made a slip in the new one, and says so', async () => {
    const former = { tenant: 'acme' };
    await keyValueStore.put(RUNTIME_CONFIG_KEY, former);
    vi.stubGlobal('fetch', () => Promise.resolve(new Response('{ "tenant": "acme", }')));
    const log = vi.spyOn(console, 'error').mockReturnValue();

    await initEnvironment();
    expect(installedRuntimeConfig()).toEqual(former);
    await vi.waitFor(() => expect(log.mock.lastCall?.[0]).toContain('runtime-config.json is no valid JSON'));
  });

  it('ends its reloads where two servers of one tenant disagree', () => {
    const reloads = ['one', 'other', 'one', 'other'].map((content) => reloadOnce('configuration', content));
    expect(reloads).toEqual([true, true, false, false]);
    expect(reload).toHaveBeenCalledTimes(2);
  });
});
