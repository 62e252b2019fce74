type BrowserNotificationPermission = NotificationPermission | 'not available';

export function getNotificationPermission(): BrowserNotificationPermission {
  return 'Notification' in globalThis ? Notification.permission : 'not available';
}

/** The permission as it was when this page was loaded. */
export const initialNotificationPermission = getNotificationPermission();
