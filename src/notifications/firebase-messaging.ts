import { getApps, initializeApp } from 'firebase/app';
import { deleteToken, getMessaging, getToken, type Messaging } from 'firebase/messaging';

export class FirebaseMessaging {
  private readonly messaging: Messaging;

  constructor(
    private readonly settings: Record<string, string>,
    private readonly serviceWorkerRegistration: ServiceWorkerRegistration,
  ) {
    this.messaging = getMessaging(getApps()[0] ?? initializeApp(settings));
  }

  requestToken(): Promise<string> {
    const { settings, serviceWorkerRegistration } = this;
    return getToken(this.messaging, { vapidKey: settings['vapidKey'], serviceWorkerRegistration });
  }

  async deleteToken(): Promise<void> {
    await deleteToken(this.messaging);
  }
}
