import { SPECIAL_SYSTEM_HOST } from '@kavo/platform/addresses/special-system-host';
import { isIosAppOutdated } from '@kavo/platform/device/outdated-app';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { environment } from '@kavo/platform/environment/build';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { showActionSheet, showAlert, showConfirm } from './native-dialogs';
import { getMobileAppVersion } from './native-life';
import {
  CONFIRM_APP_ICON_KEY,
  readFromStorage,
  SPECIAL_SYSTEM_URL_KEY,
  writeToStorage,
} from './native-storage';
import * as shell from './plugins';

const STORE_WAIT = 2500;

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
    await new Promise((resolve) => setTimeout(resolve, STORE_WAIT));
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
    if (isWanted && environmentCookies.cookieTheme) {
      await switchIcon(environmentCookies.cookieTheme, true);
    }
  }
}

export async function chooseAppIcon(): Promise<void> {
  const { index } = await showActionSheet({
    title: 'iconTitle',
    message: 'iconMessage',
    options: ['defaultIconTitle', 'themeIconTitle'],
  });
  await switchIcon(index === 0 ? 'default' : (environmentCookies.cookieTheme ?? 'default'));
}

export async function switchIcon(theme: string, remember = false): Promise<void> {
  shell.IconSwitcher.switchIcon({ theme }).catch((error: unknown) => console.error(error));
  if (remember) {
    await writeToStorage(CONFIRM_APP_ICON_KEY, 'true');
  }
}
