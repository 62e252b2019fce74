import { type OpenChannelMessage, WorkerMessage } from '@kavo/platform/worker-contract';
import { findWindows } from '../find-windows';
import { contentKinds } from '../push/content-kinds';
import { type NotificationData } from '../push/notification-data';
import { chooseWindow } from './choose-window';

declare const self: ServiceWorkerGlobalScope;

export function handleNotificationClick(event: NotificationEvent): void {
  const data = event.notification.data as NotificationData | null;
  if (!data) {
    return;
  }
  event.notification.close();
  const page = contentKinds.get(data.contentType)?.page(data) ?? '/newsfeed';
  event.waitUntil(Promise.all([closeChannel(data.channelId), openPath(page)]));
}

async function closeChannel(channelId: string | null | undefined): Promise<void> {
  if (channelId) {
    const notifications = await self.registration.getNotifications({ tag: channelId });
    notifications.forEach((notification) => notification.close());
  }
}

async function openPath(path: string): Promise<void> {
  const address = self.location.origin + path;
  const window = chooseWindow(await findWindows(), address);
  if (window) {
    window.postMessage({ type: WorkerMessage.openChannel, path } satisfies OpenChannelMessage);
    await window.focus();
  } else {
    await self.clients.openWindow(address);
  }
}
