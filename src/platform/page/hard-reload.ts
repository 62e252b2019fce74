import { isNativeApp } from '../device/platform-flags';
import { fetchNoCache } from '../requests/fetch-no-cache';

/** In milliseconds: a worker that hangs must not hold the reload up. */
const LONGEST_FAREWELL = 1000;
/** The reload would wait for the start page as well, but not for a server that hangs. */
const LONGEST_RENEWAL = 10_000;
const START_PAGE = '/index.html';

/** Reloads the page from the server instead of the background worker's cache, unless there is only that. */
export async function hardReload(): Promise<void> {
  try {
    if (!isNativeApp && 'serviceWorker' in navigator && navigator.onLine) {
      const registrations = await navigator.serviceWorker.getRegistrations();
      const areGone = await Promise.race([
        Promise.all(registrations.map((registration) => registration.unregister())),
        after(LONGEST_FAREWELL),
      ]);
      if (!areGone) {
        await Promise.race([renewStoredStartPage(), after(LONGEST_RENEWAL)]);
      }
    }
  } catch (error) {
    console.error('The background workers could not be removed', error);
  }
  location.reload();
}

const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/**
 * The browser removes no worker while the next one is being installed. The one that is still there when the page reloads
 * answers with what it has stored, which would be the former build.
 */
async function renewStoredStartPage(): Promise<void> {
  const page = await fetchNoCache(START_PAGE);
  if (!page.ok) {
    return;
  }
  for (const name of await caches.keys()) {
    const store = await caches.open(name);
    for (const key of await store.keys(START_PAGE, { ignoreSearch: true })) {
      await store.put(key, page.clone());
    }
  }
}
