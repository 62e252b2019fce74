import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { messageOf, reportError } from '../error-reporting/error-reporting';
import { logged } from './logged';
import * as shell from './plugins';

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

export const addAppRestoredResultListener = (handler: (event: shell.AppRestoredResult) => void) =>
  logged('addAppRestoredResultListener', () => shell.App.addListener('appRestoredResult', handler));

export const hideSplashScreen = () => logged('hideSplashScreen', () => shell.SplashScreen.hide());
export const setStatusBarStyle = (style: 'LIGHT' | 'DARK') => shell.StatusBar.setStyle({ style });
