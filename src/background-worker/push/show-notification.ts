import { findUser } from '../session/access-token';
import { type NotificationData } from './notification-data';
import { type ReceivedPush } from './push-payload';

declare const self: ServiceWorkerGlobalScope;

export type NotificationText = { title: string; body: string };

/** Takes the place of a notification with the same tag, and alerts again. */
export async function showNotification(
  { title, body }: NotificationText,
  tag: string,
  data: NotificationData,
  { recipient }: ReceivedPush,
): Promise<void> {
  // Its recipient may have signed out while it was being fetched, and somebody else in.
  const user = await findUser();
  if (!user || user.user_id !== recipient?.user_id) {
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
