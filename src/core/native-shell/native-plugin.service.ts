import { type PluginListenerHandle } from '@capacitor/core';
import { isIosAppOutdated } from '@kavo/platform/device/outdated-app';
import { isAndroidNative, isIosNative, isNativeApp } from '@kavo/platform/device/platform-flags';
import { environment } from '@kavo/platform/environment/build';
import { cookieTheme } from '@kavo/platform/environment/cookies';
import { SPECIAL_SYSTEM_HOST } from '@kavo/platform/addresses/special-system-host';
import { messageOf, reportError } from '../error-reporting/error-reporting';
import { translateNativeText, type NativeText } from './native-texts';
import * as shell from './plugins';

export const SYSTEM_URL_KEY = 'system_url';
export const VERIFIED_SYSTEM_URL_KEY = 'verified_system_url';
export const SPECIAL_SYSTEM_URL_KEY = 'special_system_url';
export const CONFIRM_APP_ICON_KEY = 'confirm_app_icon';
export const FCM_TOKEN_KEY = 'fcmToken';
export const MANAGED_SYSTEM_KEY = 'KavoSystem';

const STORE_WAIT = 2500;
const MOST_STORAGE_TRIES = 10;

const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** Failures of the shell that nobody can do anything about. */
async function logged<Result>(name: string, call: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await call();
  } catch (error) {
    console.error(`[${name}]`, error);
    return undefined;
  }
}

const hasNewDialogs = () => shell.isPluginAvailable('Dialog') || shell.isPluginAvailable('Action-Sheet');

/* ---------- storage and configuration ---------- */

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
    await wait(25 * tries);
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

export async function switchIcon(theme: string, remember = false): Promise<void> {
  shell.IconSwitcher.switchIcon({ theme }).catch((error: unknown) => console.error(error));
  if (remember) {
    await writeToStorage(CONFIRM_APP_ICON_KEY, 'true');
  }
}

/* ---------- clipboard and dialogs ---------- */

export const readFromClipboard = () => shell.Clipboard.read();
export const writeToClipboard = (text: string) => shell.Clipboard.write({ string: text });
export const showConfirm = (options: object) => shell.Dialog.confirm(options);

export async function presentAlert(texts: {
  title: NativeText;
  message: NativeText;
  buttonTitle?: NativeText;
}): Promise<void> {
  const alert = {
    title: await translateNativeText(texts.title),
    message: await translateNativeText(texts.message),
    ...(texts.buttonTitle && { buttonTitle: await translateNativeText(texts.buttonTitle) }),
  };
  await (hasNewDialogs() ? shell.Dialog : shell.Modals).alert(alert);
}

export async function showAlert(texts: Parameters<typeof presentAlert>[0]): Promise<void> {
  await logged('showAlert', () => presentAlert(texts));
}

export async function showPrompt(
  texts: {
    title: NativeText;
    message: NativeText;
    okButtonTitle: NativeText;
    cancelButtonTitle: NativeText;
  },
  /** Stands in the field already. */
  inputText?: string,
): Promise<{ value: string; cancelled: boolean }> {
  const entries = Object.entries(texts).map(async ([name, key]) => [name, await translateNativeText(key)]);
  return shell.Dialog.prompt({
    ...Object.fromEntries(await Promise.all(entries)),
    ...(inputText && { inputText }),
  });
}

export async function showActionSheet(texts: {
  title: NativeText;
  message: NativeText;
  options: [NativeText, NativeText];
}): Promise<{ index: number }> {
  const [title, message, first, second] = await Promise.all(
    [texts.title, texts.message, ...texts.options].map(translateNativeText),
  );
  return shell.ActionSheet.showActions({
    title: title!,
    message: message!,
    options: [{ title: first! }, { title: second! }],
  });
}

/* ---------- life of the app, browser and links ---------- */

/** "0.0.0" for a shell that cannot tell, which is an old one. */
export async function getMobileAppVersion(): Promise<string | null> {
  if (!isNativeApp) {
    return null;
  }
  try {
    return (await shell.App.getInfo()).version;
  } catch (error) {
    reportError(error);
    return messageOf(error).startsWith('"App" plugin is not implemented') ? '0.0.0' : null;
  }
}

export const addAppStateChangeListener = (handler: (event: { isActive: boolean }) => void) =>
  logged('addAppStateChangeListener', () => shell.App.addListener('appStateChange', handler));

/** What the shell itself knows of the way back counts the login too. */
export const addBackButtonListener = (canGoBack: () => boolean) =>
  shell.App.addListener('backButton', () => {
    if (canGoBack()) {
      history.back();
    } else {
      void shell.App.exitApp();
    }
  });

export const addAppUrlOpenListener = (handler: (event: { url: string }) => void) =>
  logged<PluginListenerHandle>('addAppUrlOpenListener', () => shell.App.addListener('appUrlOpen', handler));

export const addAppRestoredResultListener = (handler: (event: shell.AppRestoredResult) => void) =>
  logged('addAppRestoredResultListener', () => shell.App.addListener('appRestoredResult', handler));

export const hideSplashScreen = () => logged('hideSplashScreen', () => shell.SplashScreen.hide());
export const setStatusBarStyle = (style: 'LIGHT' | 'DARK') => shell.StatusBar.setStyle({ style });

export const openInAppBrowser = (url: string, presentationStyle: 'fullscreen' | 'popover' = 'fullscreen') =>
  shell.Browser.open({ url, presentationStyle });

/** Ends when the in-app browser has been closed. */
export async function whenInAppBrowserCloses(open: () => Promise<void>): Promise<void> {
  await shell.Browser.removeAllListeners();
  await new Promise<void>((resolve, reject) => {
    void shell.Browser.addListener('browserFinished', () => resolve());
    open().catch(reject);
  });
}

export async function canOpenDeeplink(url: string): Promise<boolean> {
  if (!shell.isPluginAvailable('AppLauncher') || /^\s*(javascript|data|vbscript):/i.test(url)) {
    return false;
  }
  return (await logged('canOpenDeeplink', () => shell.AppLauncher.canOpenUrl({ url })))?.value ?? false;
}

export async function openDeeplink(url: string): Promise<void> {
  if (shell.isPluginAvailable('AppLauncher')) {
    await logged('openDeeplink', () => shell.AppLauncher.openUrl({ url }));
  }
}

/* ---------- push, keyboard and sharing ---------- */

export async function getFcmToken(): Promise<string | null> {
  if (isIosNative) {
    return (await logged('getFcmToken', () => shell.PushToken.getToken()))?.token ?? null;
  }
  if (isAndroidNative) {
    const token = await readFromStorage(FCM_TOKEN_KEY);
    if (!token) {
      console.error('[getFcmToken] failed to retrieve fcmToken from Android Shared Preferences!');
    }
    return token;
  }
  throw new Error('The push token can only be called from the iOS and Android apps');
}

export const addPushNotificationListener = <Name extends keyof shell.PushEvents>(
  eventName: Name,
  listener: (event: shell.PushEvents[Name]) => void,
) => shell.PushNotifications.addListener(eventName, listener);
export const requestPushPermissions = () => shell.PushNotifications.requestPermissions();
export const registerPushNotifications = () => shell.PushNotifications.register();
export const removeAllDeliveredNotifications = () =>
  shell.PushNotifications.removeAllDeliveredNotifications();

export const setKeyboardResizeMode = (mode: string) => shell.Keyboard.setResizeMode({ mode });
export const setKeyboardAccessoryBarVisible = (isVisible: boolean) =>
  shell.Keyboard.setAccessoryBarVisible({ isVisible });
export const addKeyboardListener = <Name extends keyof shell.KeyboardEvents>(
  eventName: Name,
  listener: (event: shell.KeyboardEvents[Name]) => void,
) => shell.Keyboard.addListener(eventName, listener);

export async function shareFile(filename: string, base64Data: string, contentType: string): Promise<void> {
  await logged('shareFile', () =>
    shell.ShareSheet.shareFile({ filename, base64Data, contentType }).catch((error: unknown) => {
      if (messageOf(error) !== 'USER_CANCELLED') {
        throw error;
      }
    }),
  );
}

export const saveToDocuments = (path: string, dataUrl: string) =>
  shell.Filesystem.writeFile({ path, data: dataUrl, directory: 'DOCUMENTS' });

/* ---------- start and icon ---------- */

/** Ends when the installed app is recent enough for this client. */
export async function checkForcedNativeUpdate(): Promise<void> {
  const version = await getMobileAppVersion();
  if (isIosNative && version !== null && isIosAppOutdated(version)) {
    await showAlert({
      title: 'forceUpdateTitle',
      message: 'forceUpdateMessage',
      buttonTitle: 'forceUpdateButton',
    });
    open(environment.appStoreAddress, '_system');
    await wait(STORE_WAIT);
    await checkForcedNativeUpdate();
  }
}

export const isSpecialSystem = async () =>
  (await readFromStorage(SPECIAL_SYSTEM_URL_KEY)) === SPECIAL_SYSTEM_HOST;

/** The users of the special system keep the standard icon until they want their company's. */
export async function promptSpecialSystemAppIcon(): Promise<void> {
  if ((await isSpecialSystem()) && !(await readFromStorage(CONFIRM_APP_ICON_KEY))) {
    const { value: isWanted } = await showConfirm({
      title: 'App-Icon anpassen',
      message: 'Möchtest du das App-Icon an dein Unternehmen anpassen?',
      okButtonTitle: 'Ja',
      cancelButtonTitle: 'Nein',
    });
    if (isWanted && cookieTheme) {
      await switchIcon(cookieTheme, true);
    }
  }
}

export async function chooseAppIcon(): Promise<void> {
  const { index } = await showActionSheet({
    title: 'iconTitle',
    message: 'iconMessage',
    options: ['defaultIconTitle', 'themeIconTitle'],
  });
  await switchIcon(index === 0 ? 'default' : (cookieTheme ?? 'default'));
}
