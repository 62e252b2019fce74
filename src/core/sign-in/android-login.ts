import {
  addAppUrlOpenListener,
  openInAppBrowser,
  whenInAppBrowserCloses,
} from '../native-shell/native-plugin.service';
import { CallbackParser } from './callback-parser';

/** How long the code may take after the in-app browser has closed. */
const LONGEST_LINK = 2500;

/** Lets the user sign in in the in-app browser, as often as it takes; the code comes back by an app link. */
export async function logInOnAndroid(
  loginUrl: string,
  redeem: (code: string) => Promise<boolean>,
): Promise<void> {
  const wantedState = CallbackParser.parseUrlParamsToObject(loginUrl.replace('?', '#'))['state'];
  for (let isSignedIn = false; !isSignedIn;) {
    let answer!: (isSignedIn: boolean) => void;
    const linked = new Promise<boolean>((resolve) => (answer = resolve));
    const listener = await addAppUrlOpenListener(({ url }) => {
      const { code, state } = CallbackParser.parseUrlParamsToObject(url);
      if (code && state === wantedState) {
        void redeem(code).then(answer);
      } else {
        answer(false);
      }
    });
    await whenInAppBrowserCloses(() => openInAppBrowser(loginUrl, 'popover'));
    isSignedIn = await Promise.race([
      linked,
      new Promise<false>((resolve) => setTimeout(() => resolve(false), LONGEST_LINK)),
    ]);
    await listener?.remove();
  }
}
