import { isAndroidNative, isIosNative } from '@kavo/platform/device/platform-flags';
import { reportError } from '../error-reporting/error-reporting';
import { nativeShell } from './native-shell';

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

type Shell = Awaited<ReturnType<typeof nativeShell>>;

let last: Promise<void> = Promise.resolve();

/** One after the other: a token that is still waiting for the shell's storage must not outlive a sign-out. */
function inOrder(ios: (shell: Shell) => Promise<void>, android: (shell: Shell) => Promise<void>) {
  const change = isIosNative ? ios : isAndroidNative ? android : undefined;
  if (change) {
    last = last.then(async () => change(await nativeShell())).catch(reportError);
  }
  return last;
}

/** The phone's shell fetches the content of pushes with copies of the tokens; a browser has none. */
export const NativeTokenMirror = {
  set: (key: string, value: unknown): Promise<void> =>
    inOrder(
      (shell) => shell.writeToSharedStorage(key, value),
      (shell) =>
        shell
          .writeToStorage(key, typeof value === 'string' ? value : JSON.stringify(value))
          .catch((error: unknown) => console.error('[TokenStorage - setItem()]', error)),
    ),

  remove: (key: string): Promise<void> =>
    inOrder(
      (shell) => shell.removeFromSharedStorage(key),
      (shell) => shell.removeFromStorage(key),
    ),

  clear: (): Promise<void> =>
    inOrder(
      (shell) => shell.clearSharedStorage(),
      async (shell) => void (await Promise.all(ANDROID_KEYS.map(shell.removeFromStorage))),
    ),
};
