import { isNativeApp } from '../device/platform-flags';

/** Reloads the page from the server instead of the background worker's cache. */
export async function hardReload(): Promise<void> {
  try {
    if (!isNativeApp && 'serviceWorker' in navigator) {
      const registrations = await navigator.serviceWorker.getRegistrations();
      // Not awaited: a worker that hangs must not hold the reload up.
      registrations.forEach((registration) => void registration.unregister());
    }
  } catch (error) {
    console.error('The background workers could not be listed', error);
  }
  location.reload();
}
