import { SharedKey } from '@kavo/platform/worker-contract';
import { findSharedValue } from '../session/shared-records';
import { type NotificationData } from './notification-data';

declare const self: ServiceWorkerGlobalScope;

export type NotificationText = { title: string; body: string };

/** Takes the place of a notification with the same tag, and alerts again. */
export async function showNotification(
  { title, body }: NotificationText,
  tag: string,
  data: NotificationData,
): Promise<void> {
  // After a sign-out nobody here is to hear of anything, nor of what was being fetched by then.
  if (!(await findSharedValue(SharedKey.accessToken))) {
    return;
  }
  const options = {
    body,
    tag,
    renotify: true,
    icon: `${self.location.origin}/assets/theme/icons/favicons/favicon-96x96.png`,
    badge: `${self.location.origin}/assets/img/android/notification-badge-72x72.png`,
    data,
  };
  await self.registration.showNotification(title, options);
}
