import { keyValueStore } from '../databases/key-value-store';
import { TokenStorage } from './token-storage';

describe('TokenStorage', () => {
  beforeEach(() => localStorage.clear());

  it('mirrors what it keeps for the background worker, and forgets the tokens but not the configuration', async () => {
    TokenStorage.setItem('token', 'secret');
    TokenStorage.setItem('config', { clientId: 'frontend' });
    expect(TokenStorage.getItem('token')).toBe('secret');
    await vi.waitFor(async () => expect(await keyValueStore.get('token')).toBe('secret'));

    document.cookie = 'kavo_client_id=acme; path=/';
    TokenStorage.clear();
    expect(TokenStorage.getItem('token')).toBeNull();
    expect(TokenStorage.getItem('config')).toEqual({ clientId: 'frontend' });
    expect(document.cookie).not.toContain('kavo_client_id');
    await vi.waitFor(async () => expect(await keyValueStore.get('token')).toBeUndefined());
    expect(await keyValueStore.get('config')).toEqual({ clientId: 'frontend' });
  });

  it('drops an entry that cannot be read', () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    localStorage.setItem('token', 'no JSON');
    expect(TokenStorage.getItem('token')).toBeNull();
    expect(localStorage.getItem('token')).toBeNull();
    expect(log).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('"token"'));
  });

  it('tells of a removal in another tab, not of a new value or another key', () => {
    const removals: (string | null)[] = [];
    const subscription = TokenStorage.listenToChange('token').subscribe(({ oldValue }) =>
      removals.push(oldValue),
    );
    const change = (key: string, oldValue: string, newValue: string | null) =>
      window.dispatchEvent(
        new StorageEvent('storage', { key, oldValue, newValue, storageArea: localStorage }),
      );
    change('token', 'a', 'b');
    change('id_token', 'c', null);
    change('token', 'b', null);
    subscription.unsubscribe();
    expect(removals).toEqual(['b']);
  });
});
