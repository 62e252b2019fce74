import { BYPASS_CACHE_HEADER, isOutOfReach } from '@kavo/platform/worker-contract';
import { setCacheNameDetails } from 'workbox-core';
import { cleanupOutdatedCaches, PrecacheController, PrecacheRoute } from 'workbox-precaching';
import { NavigationRoute, registerRoute, setCatchHandler } from 'workbox-routing';
import { NetworkFirst } from 'workbox-strategies';
import { installBesideFormerFiles, serveFormerFiles } from './former-files';
import { LOGIN_PAGES, SERVER_PAGES } from './server-pages';

declare const self: ServiceWorkerGlobalScope;

/** So many files are loaded at a time: one by one they would spend most of it on the way, and six are all that some browsers ask for at once. */
const LANES = 3;

/**
 * Answers the page's requests: the app's own files from the store, whatever the tenant may change from the
 * network while there is one. The first rule that fits a request answers it.
 */
export function serveFromCaches(): void {
  setCacheNameDetails({
    prefix: 'kavo',
    precache: 'sw-precache-storage',
    runtime: 'sw-runtime-storage',
    suffix: 'v1',
  });
  cleanupOutdatedCaches();
  self.addEventListener('fetch', bypassCaches);
  const files = storeOf(FILES_TO_STORE);
  const lanes = Array.from({ length: LANES }, (_, lane) =>
    storeOf(FILES_TO_STORE.filter((_file, index) => index % LANES === lane)),
  );
  self.addEventListener('install', (event) =>
    event.waitUntil(installBesideFormerFiles(() => Promise.all(lanes.map((lane) => lane.install(event))))),
  );
  self.addEventListener('activate', (event) => event.waitUntil(files.activate(event)));
  registerRoute(
    new PrecacheRoute(files, { ignoreURLParametersMatching: [/^/], directoryIndex: '', cleanURLs: false }),
  );
  const startPage = files.createHandlerBoundToURL('/index.html');
  registerRoute(new NavigationRoute(startPage, { denylist: [SERVER_PAGES] }));
  registerRoute(
    new NavigationRoute(
      async (options) => {
        const answer = await fetch(options.request).catch(() => undefined);
        if (answer && !isOutOfReach(answer.status)) {
          return answer;
        }
        // A device may believe to be online while nothing can be reached. The start page says what the matter is.
        const { body, headers } = await startPage(options);
        return new Response(body, { headers, status: answer?.status });
      },
      { allowlist: [LOGIN_PAGES] },
    ),
  );
  registerRoute(({ url }) => url.href.includes('/assets/'), new NetworkFirst({ cacheName: 'themeassets' }));
  registerRoute(
    ({ url }) => /\.(woff2?|ttf|otf|eot)$/.test(url.href),
    new NetworkFirst({ cacheName: 'fonts' }),
  );
  serveFormerFiles();
  // Being offline is the page's to notice, and no error of the worker.
  setCatchHandler(() => Promise.resolve(Response.error()));
}

/** All such stores are one; each loads its part of the files one by one. */
function storeOf(files: typeof FILES_TO_STORE): PrecacheController {
  const store = new PrecacheController({ plugins: [{ cacheWillUpdate: takeOnlyTheFile }] });
  store.addToCacheList(files);
  return store;
}

function bypassCaches(event: FetchEvent): void {
  if (event.request.headers.has(BYPASS_CACHE_HEADER)) {
    // The rules below must not answer a second time.
    event.stopImmediatePropagation();
    event.respondWith(fetch(event.request, { cache: 'no-store' }).catch(() => Response.error()));
  }
}

/**
 * A server may answer a missing file with its start page, and for a moment after a release the start page with the former one. A
 * gateway may put a login in its place. Stored, each would last until the next version.
 */
async function takeOnlyTheFile({
  request,
  response,
}: {
  request: Request;
  response: Response;
}): Promise<Response | null> {
  const isTheFile = /\.html(\?|$)/.test(request.url)
    ? response.ok && isOwnStartPage(await response.clone().text())
    : response.ok && !response.headers.get('content-type')?.startsWith('text/html');
  return isTheFile ? response : null;
}

const isOwnStartPage = (page: string): boolean =>
  FILES_TO_STORE.some(({ url }) => /^main\b.*\.js$/.test(url) && page.includes(url));
