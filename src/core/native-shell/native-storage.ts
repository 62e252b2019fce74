import { reportError } from '../error-reporting/error-reporting';
import { logged } from './logged';
import { hasNewDialogs } from './native-dialogs';
import * as shell from './plugins';

export const SYSTEM_URL_KEY = 'system_url';
export const VERIFIED_SYSTEM_URL_KEY = 'verified_system_url';
export const SPECIAL_SYSTEM_URL_KEY = 'special_system_url';
export const CONFIRM_APP_ICON_KEY = 'confirm_app_icon';
export const FCM_TOKEN_KEY = 'fcmToken';
export const MANAGED_SYSTEM_KEY = 'KavoSystem';

const MOST_STORAGE_TRIES = 10;

let migration: Promise<unknown> | undefined;

export async function readFromStorage(key: string): Promise<string | null> {
  if (hasNewDialogs()) {
    migration ??= shell.Preferences.migrate();
    await migration.catch((error: unknown) => {
      console.error('[readFromStorage]', error);
      // The next reader tries again.
      migration = undefined;
    });
  }
  return (await shell.Preferences.get({ key })).value;
}

export async function writeToStorage(key: string, value: string): Promise<void> {
  await shell.Preferences.set({ key, value });
}

export async function removeFromStorage(key: string): Promise<void> {
  await logged('removeFromStorage', () => shell.Preferences.remove({ key }));
}

let sharedStorageWait: Promise<void> | undefined;

/** The shell registers this storage a moment after the page has begun. */
async function waitForSharedStorage(): Promise<void> {
  for (let tries = 0; tries <= MOST_STORAGE_TRIES; tries++) {
    if (shell.isPluginAvailable('KavoSharedStorage')) {
      return;
    }
    await new Promise((resolve) => setTimeout(resolve, 25 * tries));
  }
  console.error('[writeToSharedStorage] retry attempts exceeded');
}

async function inSharedStorage(change: (storage: shell.SharedStorage) => Promise<void>): Promise<void> {
  await (sharedStorageWait ??= waitForSharedStorage());
  if (shell.isPluginAvailable('KavoSharedStorage')) {
    await change(shell.getSharedStorage());
  }
}

export const writeToSharedStorage = (key: string, value: unknown) =>
  inSharedStorage((storage) => storage.set({ key, value })).catch(reportError);
export const writeDictionaryToSharedStorage = (key: string, value: object) =>
  inSharedStorage((storage) => storage.setDictionary({ key, value }));
export const removeFromSharedStorage = (key: string) => inSharedStorage((storage) => storage.remove({ key }));
export const clearSharedStorage = () => inSharedStorage((storage) => storage.clear());

export async function readManagedConfiguration(key: string): Promise<string | null> {
  try {
    return (await shell.ManagedConfiguration.get({ key })).value ?? null;
  } catch {
    return null;
  }
}
