import { isNativeApp } from '../device/platform-flags';
import { fetchNoCache } from '../requests/fetch-no-cache';
import { isStartPage } from '../worker-contract';

/** In milliseconds: a worker that hangs must not hold the reload up. */
const LONGEST_FAREWELL = 1000;
/** In milliseconds: nor must a server. */
const LONGEST_ANSWER = 10_000;
const START_PAGE = '/index.html';

/** Reloads the page from the server instead of the background worker's cache, unless there is only that. */
export async function hardReload(): Promise<void> {
  try {
    if (!isNativeApp && 'serviceWorker' in navigator) {
      await Promise.race([makeWayForTheServer(), after(LONGEST_ANSWER)]);
    }
  } catch (error) {
    console.error('The background workers could not be removed', error);
  }
  location.reload();
}

async function makeWayForTheServer(): Promise<void> {
  // A device may believe to be online while nothing can be reached, and a server may be in trouble.
  const page = await fetchNoCache(START_PAGE).catch(() => undefined);
  if (!page?.ok) {
    return;
  }
  const registrations = await navigator.serviceWorker.getRegistrations();
  const areGone = await Promise.race([
    Promise.all(registrations.map((registration) => registration.unregister())),
    after(LONGEST_FAREWELL),
  ]);
  if (!areGone) {
    await renewStoredStartPage(page);
  }
}

const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/**
 * The browser removes no worker while the next one is being installed. The one that is still there when the page reloads
 * answers with what it has stored, which would be the former build.
 */
async function renewStoredStartPage(page: Response): Promise<void> {
  if (!(await isStartPage(page))) {
    return;
  }
  for (const name of await caches.keys()) {
    const store = await caches.open(name);
    for (const key of await store.keys(START_PAGE, { ignoreSearch: true })) {
      await store.put(key, page.clone());
    }
  }
}
