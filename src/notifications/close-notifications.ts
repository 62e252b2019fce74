/** Takes them off the system's list, where the browser would go on showing them. */
export async function closeNotifications(isOver: (notification: Notification) => boolean): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration();
  const shown = await worker?.getNotifications();
  shown?.filter(isOver).forEach((notification) => notification.close());
}
