import { type NotificationData } from './notification-data';

declare const self: ServiceWorkerGlobalScope;

export type NotificationText = { title: string; body: string };

/** Takes the place of a notification with the same tag, and alerts again. */
export function showNotification(
  { title, body }: NotificationText,
  tag: string,
  data: NotificationData,
): Promise<void> {
  const options = {
    body,
    tag,
    renotify: true,
    icon: `${self.location.origin}/assets/theme/icons/favicons/favicon-96x96.png`,
    badge: `${self.location.origin}/assets/img/android/notification-badge-72x72.png`,
    data,
  };
  return self.registration.showNotification(title, options);
}
