import { isAndroidNative, isIosNative } from './platform-flags';

const LEAST_IOS_VERSION = [1, 58, 3];

/** A version that cannot be read counts as old. */
export function isVersionAtLeast(leastVersion: readonly number[], version: string): boolean {
  const numbers = version.split('.').map((part) => Number.parseInt(part, 10));
  for (const [index, least] of leastVersion.entries()) {
    const number = numbers[index] ?? 0;
    if (number !== least) {
      return number > least;
    }
  }
  return true;
}

/** Whether the iOS app is too old for this client. */
export function isIosAppOutdated(version: string): boolean {
  return !isVersionAtLeast(LEAST_IOS_VERSION, version);
}

/** Every Android app ever released still works with this client. */
export function isAndroidAppOutdated(_version: string): boolean {
  return false;
}

/** Whether the phone app that shows this page has to be replaced from its store. */
export function isShellOutdated(version: string): boolean {
  return (isIosNative && isIosAppOutdated(version)) || (isAndroidNative && isAndroidAppOutdated(version));
}
