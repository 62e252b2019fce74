import { showAlert } from '../native-shell/native-dialogs';
import { hideSplashScreen } from '../native-shell/native-life';
import { checkForcedNativeUpdate } from '../native-shell/native-start';
import { getSystemUrl, schemeForHost } from './find-system';
import { showStartError } from './show-start-error';

const forEver = () => new Promise<never>(() => undefined);

/** Ends when the app is recent, the device online and the page on the company's own server; else the page leaves. */
export async function startInShell(): Promise<void> {
  await checkForcedNativeUpdate();
  if (!navigator.onLine) {
    await showAlert({ title: 'offlineTitle', message: 'offlineMessage', buttonTitle: 'offlineButtonTitle' });
    if (!navigator.onLine) {
      location.reload();
      await forEver();
    }
  }
  const host = await getSystemUrl();
  if (host !== location.host) {
    await hideSplashScreen();
    if (host) {
      location.replace(`${schemeForHost(host)}://${host}`);
    } else {
      await showStartError();
    }
    await forEver();
  }
}
