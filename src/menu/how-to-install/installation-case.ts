import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isChrome, isFirefox, isIosDevice, isSamsungBrowser } from '@kavo/platform/device/platform-flags';

/** What differs in how the app is installed. */
export type InstallationCase =
  'iOS' | 'MobileSamsung' | 'MobileFirefox' | 'MobileChrome' | 'Mobile' | 'DesktopChrome' | 'Desktop';

/** Of this device and browser. Samsung's browser also calls itself Chrome. */
export function findInstallationCase(): InstallationCase {
  if (isIosDevice) {
    return 'iOS';
  }
  if (!isMobileDevice()) {
    return isChrome ? 'DesktopChrome' : 'Desktop';
  }
  return isSamsungBrowser
    ? 'MobileSamsung'
    : isFirefox
      ? 'MobileFirefox'
      : isChrome
        ? 'MobileChrome'
        : 'Mobile';
}
