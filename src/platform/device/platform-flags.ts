/** What the native shell, and one browser, put on the page. */
interface PageGlobals {
  Capacitor?: { isNativePlatform(): boolean; getPlatform(): string };
  safari?: { pushNotification?: unknown };
}

const { Capacitor: shell, safari } = globalThis as PageGlobals;
const { userAgent, vendor } = navigator;
const nativePlatform = shell?.isNativePlatform() ? shell.getPlatform() : undefined;

export const isIosNative = nativePlatform === 'ios';
export const isAndroidNative = nativePlatform === 'android';
export const isNativeApp = isIosNative || isAndroidNative;

export const isFirefox = 'InstallTrigger' in globalThis;
export const isSafari =
  /constructor/i.test(String(HTMLElement)) ||
  String(safari?.pushNotification) === '[object SafariRemoteNotification]';
export const isChrome = userAgent.includes('Chrome') && vendor.includes('Google Inc');
export const isSamsungBrowser = /SamsungBrowser/i.test(userAgent);

/** Whether the page runs inside a Teams client. */
export const isTeams = /Teams/i.test(userAgent);

/** An iPhone or iPad, also an iPad that reports itself as a Mac. */
export const isIosDevice =
  /Macintosh|iPad|iPhone|iPod/.test(userAgent) && !('MSStream' in globalThis) && 'ontouchend' in document;

/** Whether the page runs as an installed web app. Not a constant: an open page can move into the app's window. */
export function isStandalonePwa(): boolean {
  return matchMedia('(display-mode: standalone)').matches;
}
