import {
  addAppUrlOpenListener,
  keepLink,
  openInAppBrowser,
  whenInAppBrowserCloses,
} from '../native-shell/native-links';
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
    let onLink!: (link: { isRedeemed: Promise<boolean> }) => void;
    const linked = new Promise<Parameters<typeof onLink>[0]>((resolve) => (onLink = resolve));
    const listener = await addAppUrlOpenListener((link) => {
      const { code, state } = CallbackParser.parseUrlParamsToObject(link.url);
      if (code && state === wantedState) {
        onLink({ isRedeemed: redeem(code) });
      } else if (!code && state !== wantedState) {
        // Somebody wants to see this page of the app. A code would be of a login that the phone has ended with the app.
        keepLink(link);
      }
    });
    await whenInAppBrowserCloses(() => openInAppBrowser(loginUrl, 'popover'));
    const link = await Promise.race([
      linked,
      new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), LONGEST_LINK)),
    ]);
    // A slow network may take longer for that than a link may take to come.
    isSignedIn = !!(await link?.isRedeemed);
    await listener?.remove();
  }
}
