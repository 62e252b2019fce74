import '@kavo/platform/environment/old-browsers';
import { clientsClaim } from 'workbox-core';
import { serveFromCaches } from './caches/serve-from-caches';
import { handleNotificationClick } from './clicks/handle-notification-click';
import { handlePageMessage } from './handle-page-message';
import { handlePush } from './push/handle-push';

declare const self: ServiceWorkerGlobalScope;

// A new version takes over at once, the open pages included.
void self.skipWaiting();
clientsClaim();

// A browser wakes the worker only for events that it listens to while this script first runs.
serveFromCaches();
self.addEventListener('message', handlePageMessage);
self.addEventListener('push', handlePush);
self.addEventListener('notificationclick', handleNotificationClick);
self.addEventListener('unhandledrejection', (event) =>
  console.error('[SW] Unhandled rejection:', event.reason),
);
