/** The first window that may be taken to an address: no administrator's, and not one in which it is in view. */
export function chooseWindow<T extends Pick<WindowClient, 'url' | 'visibilityState'>>(
  windows: readonly T[],
  address: string,
): T | undefined {
  return windows.find(
    ({ url, visibilityState }) =>
      !url.includes('tenant-control') &&
      !url.includes('admin-dashboard') &&
      !(visibilityState === 'visible' && url === address),
  );
}
