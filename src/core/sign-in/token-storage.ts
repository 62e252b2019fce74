import { isAndroidNative, isIosNative } from '@kavo/platform/device/platform-flags';
import { SharedKey } from '@kavo/platform/worker-contract';
import { filter, fromEvent, type Observable } from 'rxjs';
import { keyValueStore } from '../databases/key-value-store';
import { reportError } from '../error-reporting/error-reporting';
import { nativeShell } from '../native-shell/native-shell';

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

/** What the Android shell keeps of the sign-in, some of it written by the push registration. */
const ANDROID_KEYS = [
  'access_token',
  'token',
  'refresh_token',
  'id_token',
  'timeskew',
  'config',
  'endpoint_core_api',
  'realm',
  'appVersion',
];

/** The phone's shell fetches the content of pushes with copies of the tokens; a browser has none. */
const mirror = {
  async set(key: string, value: unknown): Promise<void> {
    if (isIosNative) {
      await (await nativeShell()).writeToSharedStorage(key, value);
    } else if (isAndroidNative) {
      const text = typeof value === 'string' ? value : JSON.stringify(value);
      await (
        await nativeShell()
      )
        .writeToStorage(key, text)
        .catch((error: unknown) => console.error('[TokenStorage - setItem()]', error));
    }
  },

  async remove(key: string): Promise<void> {
    if (isIosNative) {
      await (await nativeShell()).removeFromSharedStorage(key).catch(reportError);
    } else if (isAndroidNative) {
      await (await nativeShell()).removeFromStorage(key);
    }
  },

  async clear(): Promise<void> {
    if (isIosNative) {
      await (await nativeShell()).clearSharedStorage().catch(reportError);
    } else if (isAndroidNative) {
      await Promise.all(ANDROID_KEYS.map(mirror.remove));
    }
  },
};

/** The sign-in's keys, in page storage for this page and mirrored for the background worker. */
export const TokenStorage = {
  setItem(key: string, value: unknown): void {
    localStorage.setItem(key, JSON.stringify(value));
    void keyValueStore.put(key, value);
    void mirror.set(key, value);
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
    void mirror.remove(key);
    return keyValueStore.remove(key);
  },

  /** Emits when another tab removes the entry, by itself or with everything else, which names no key. */
  listenToChange(key: string): Observable<StorageEvent> {
    return fromEvent<StorageEvent>(window, 'storage').pipe(
      filter(
        (event) =>
          event.storageArea === localStorage && (event.key === key || event.key === null) && !event.newValue,
      ),
    );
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
    await Promise.all([...removed, mirror.clear()]);
  },
};
