import { SERVER_PAGES } from '../caches/server-pages';
import { type OpenWindow } from '../find-windows';

/**
 * The first window that may be taken to a page: no administrator's, not one in which it is in view, none with a
 * page of the server, such as the privacy policy, which would not follow, and no frame inside another page.
 */
export function chooseWindow(windows: readonly OpenWindow[], wanted: string): WindowClient | undefined {
  return windows.find(
    ({ client, address }) =>
      client.frameType !== 'nested' &&
      !address.includes('tenant-control') &&
      !address.includes('admin-dashboard') &&
      !SERVER_PAGES.test(new URL(client.url).pathname) &&
      !(client.visibilityState === 'visible' && address === wanted),
  )?.client;
}
