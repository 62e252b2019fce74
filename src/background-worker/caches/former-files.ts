import { cacheNames } from 'workbox-core';
import { registerRoute } from 'workbox-routing';

declare const self: ServiceWorkerGlobalScope;

const FORMER_FILES = 'kavo-former-files';

/**
 * A new version takes over while pages of the one before are open. The code and styles that these have yet to load
 * are gone from the server, and soon from the store of files, so they are kept until the next version comes. Its own
 * files go first: without room for both, the former ones are lost.
 */
export async function installBesideFormerFiles(installNewFiles: () => Promise<unknown>): Promise<void> {
  await caches.delete(FORMER_FILES);
  await installNewFiles();
  await copyLeavingFiles().catch((error: unknown) =>
    console.warn('[SW] The files of the former version could not be kept', error),
  );
}

export function serveFormerFiles(): void {
  registerRoute(
    ({ request, sameOrigin }) => sameOrigin && ['script', 'style', 'worker'].includes(request.destination),
    async ({ request }) => (await caches.match(request, { cacheName: FORMER_FILES })) ?? fetch(request),
  );
}

async function copyLeavingFiles(): Promise<void> {
  const former = await caches.open(FORMER_FILES);
  const stored = await caches.open(cacheNames.precache);
  const staying = new Set(FILES_TO_STORE.map(({ url }) => new URL(url, self.location.href).href));
  for (const request of await stored.keys()) {
    const file = await stored.match(request);
    if (file && /\.(js|css)$/.test(request.url) && !staying.has(request.url)) {
      await former.put(request, file);
    }
  }
}
