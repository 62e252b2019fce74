import { SERVER_PAGES } from '../caches/server-pages';

/**
 * The first window that may be taken to an address: no administrator's, not one in which it is in view, and none
 * with a page of the server, such as the privacy policy, which would not follow.
 */
export function chooseWindow<T extends Pick<WindowClient, 'url' | 'visibilityState'>>(
  windows: readonly T[],
  address: string,
): T | undefined {
  return windows.find(
    ({ url, visibilityState }) =>
      !url.includes('tenant-control') &&
      !url.includes('admin-dashboard') &&
      !SERVER_PAGES.test(new URL(url).pathname) &&
      !(visibilityState === 'visible' && url === address),
  );
}
