import { isNativeApp } from '../device/platform-flags';

/** In milliseconds: a worker that hangs must not hold the reload up. */
const LONGEST_FAREWELL = 1000;

/** Reloads the page from the server instead of the background worker's cache. */
export async function hardReload(): Promise<void> {
  try {
    if (!isNativeApp && 'serviceWorker' in navigator) {
      const registrations = await navigator.serviceWorker.getRegistrations();
      // A worker that is still there when the page reloads answers with the former build.
      await Promise.race([
        Promise.all(registrations.map((registration) => registration.unregister())),
        new Promise((resolve) => setTimeout(resolve, LONGEST_FAREWELL)),
      ]);
    }
  } catch (error) {
    console.error('The background workers could not be removed', error);
  }
  location.reload();
}
