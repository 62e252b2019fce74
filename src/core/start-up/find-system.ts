import { SPECIAL_SYSTEM_HOST } from '@kavo/platform/addresses/special-system-host';
import { messageOf, reportError } from '../error-reporting/error-reporting';
import { readFromClipboard, showAlert, showPrompt } from '../native-shell/native-dialogs';
import {
  MANAGED_SYSTEM_KEY,
  readFromStorage,
  readManagedConfiguration,
  SPECIAL_SYSTEM_URL_KEY,
  SYSTEM_URL_KEY,
  VERIFIED_SYSTEM_URL_KEY,
  writeToStorage,
} from '../native-shell/native-storage';

const HAND_OVER = 'kavoTenant=';
const LOCAL_HOST = /^(localhost|\d{1,3}(\.\d{1,3}){3})(:\d+)?$/;

/** Handed over by the clipboard and shown to the user once: it would be found there again at every try. */
const shownFromClipboard = new Set<string>();

/** Only a computer of one's own is reached without encryption. */
export const schemeForHost = (host: string) => (LOCAL_HOST.test(host) ? 'http' : 'https');

/** The host as the browser will name it, or the page would move there again and again. */
function hostOf(text: string): string {
  const host = text
    .trim()
    .replace(/^https?:\/\//i, '')
    .replace(/\/.*$/s, '')
    .toLowerCase();
  const address = `${schemeForHost(host)}://${host}`;
  return URL.canParse(address) ? new URL(address).host : host;
}

/** The host of the user's company: the one of the last time, or what the device or the user tells. */
export async function getSystemUrl(): Promise<string | undefined> {
  try {
    const [stored, verified, managed] = await Promise.all([
      readFromStorage(SYSTEM_URL_KEY),
      readFromStorage(VERIFIED_SYSTEM_URL_KEY),
      readManagedConfiguration(MANAGED_SYSTEM_KEY),
    ]);
    const host = hostOf(stored ?? '');
    if (host && (host === hostOf(verified ?? '') || (await verify(host)))) {
      return host;
    }
    return await (managed && managed !== 'undefined'
      ? acceptSystemUrl(hostOf(managed))
      : systemUrlFromClipboardOrUser());
  } catch (error) {
    reportError(`[IOS System Handling - getSystemUrl() ]${messageOf(error)}`);
    return undefined;
  }
}

async function verify(host: string): Promise<boolean> {
  if (!host) {
    return false;
  }
  try {
    const answer = await fetch(`${schemeForHost(host)}://${host}/status`);
    if (answer.ok && ((await answer.json()) as { app?: string }).app === 'kavo') {
      return true;
    }
  } catch (error) {
    reportError(`[IOS System Handling - verify() ]${messageOf(error)}`);
  }
  await showAlert({ title: 'noSystemTitle', message: 'noSystemMessage' });
  return false;
}

/** Anybody can bring a text onto the clipboard, so its host only stands in the field, for the user to see and accept. */
async function systemUrlFromClipboardOrUser(): Promise<string> {
  const handedOver = await hostFromClipboard();
  const isNew = !!handedOver && handedOver !== 'none' && !shownFromClipboard.has(handedOver);
  if (isNew) {
    shownFromClipboard.add(handedOver);
  }
  return acceptSystemUrl(hostOf(await promptForSystemUrl(isNew ? handedOver : undefined)));
}

async function hostFromClipboard(): Promise<string | undefined> {
  try {
    const { value } = await readFromClipboard();
    return value.startsWith(HAND_OVER) ? hostOf(value.slice(HAND_OVER.length).split('=', 1)[0]!) : undefined;
  } catch (error) {
    reportError(`[IOS System Handling - systemUrlFromClipboardOrUser() ]${messageOf(error)}`);
    return undefined;
  }
}

async function promptForSystemUrl(proposal?: string): Promise<string> {
  for (let inputText = proposal; ; inputText = undefined) {
    const { value, cancelled } = await showPrompt(
      {
        title: 'title',
        message: 'message',
        okButtonTitle: 'okButtonTitle',
        cancelButtonTitle: 'cancelButtonTitle',
      },
      inputText,
    );
    if (!cancelled && value) {
      return value;
    }
  }
}

async function acceptSystemUrl(host: string): Promise<string> {
  const isSystem = await verify(host);
  if (host === atob(SPECIAL_SYSTEM_HOST)) {
    await writeToStorage(SPECIAL_SYSTEM_URL_KEY, SPECIAL_SYSTEM_HOST);
  }
  if (!isSystem) {
    return systemUrlFromClipboardOrUser();
  }
  await writeToStorage(VERIFIED_SYSTEM_URL_KEY, host);
  await writeToStorage(SYSTEM_URL_KEY, host);
  return host;
}
