import { SharedKey } from '@kavo/platform/worker-contract';
import { filter, fromEvent, type Observable } from 'rxjs';
import { keyValueStore } from '../databases/key-value-store';
import { NativeTokenMirror } from '../native-shell/native-token-mirror';

/** Cookies that keep the browser signed in at the identity server, and ours that names the client. */
const SESSION_COOKIES = [
  'AUTH_SESSION_ID',
  'KEYCLOAK_IDENTITY',
  'KEYCLOAK_IDENTITY_LEGACY',
  'KEYCLOAK_SESSION',
  'KEYCLOAK_SESSION_LEGACY',
  'kavo_client_id',
  'Authorization',
];

const changesByOtherTabs = fromEvent<StorageEvent>(window, 'storage').pipe(
  filter(({ storageArea }) => storageArea === localStorage),
);

/** The sign-in's keys, in page storage for this page and mirrored for the background worker and the phone's shell. */
export const TokenStorage = {
  /** Ends when the background worker can read it too. */
  setItem(key: string, value: unknown): Promise<void> {
    localStorage.setItem(key, JSON.stringify(value));
    void NativeTokenMirror.set(key, value);
    return keyValueStore.put(key, value);
  },

  getItem<T>(key: string): T | null {
    const text = localStorage.getItem(key);
    if (text === null) {
      return null;
    }
    try {
      return JSON.parse(text) as T;
    } catch {
      console.error(`[TokenStorage] The entry "${key}" is unreadable and is being removed`);
      localStorage.removeItem(key);
      return null;
    }
  },

  /** Ends when the copies are gone too. */
  removeItem(key: string): Promise<void> {
    localStorage.removeItem(key);
    void NativeTokenMirror.remove(key);
    return keyValueStore.remove(key);
  },

  /** Emits when another tab removes the entry, by itself or with everything else, which names no key. */
  listenToChange(key: string): Observable<StorageEvent> {
    return changesByOtherTabs.pipe(
      filter((event) => (event.key === key || event.key === null) && !event.newValue),
    );
  },

  /** Emits when another tab stores another value. */
  listenToNewValue(key: string): Observable<StorageEvent> {
    return changesByOtherTabs.pipe(filter((event) => event.key === key && !!event.newValue));
  },

  async clear(): Promise<void> {
    const { accessToken, tokenArrival, refreshToken } = SharedKey;
    const removed = [accessToken, tokenArrival, refreshToken, 'id_token', 'timeskew'].map(
      TokenStorage.removeItem,
    );
    for (const name of SESSION_COOKIES) {
      const expired = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT`;
      document.cookie = expired;
      // A cookie set for the whole site only goes when its path is named.
      document.cookie = `${expired}; path=/`;
    }
    await Promise.all([...removed, NativeTokenMirror.clear()]);
  },
};
