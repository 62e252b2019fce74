import { inject, Injectable } from '@angular/core';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { from, type Observable } from 'rxjs';
import { NotificationService } from './notification.service';
import { WEB_MESSAGING } from './web-messaging';

const FCM_TOKEN_KEY = 'fcmToken';

/** Push messages in the browser and in the installed web app, shown by the background worker. */
@Injectable()
export class NotificationPwaAdapter extends NotificationService {
  private readonly messaging = inject(WEB_MESSAGING);

  override async init(): Promise<void> {
    if (this.messaging && 'serviceWorker' in navigator) {
      await navigator.serviceWorker.ready;
      await super.init();
    }
  }

  async isPermissionGranted(): Promise<boolean> {
    if (!('Notification' in globalThis)) {
      return false;
    }
    try {
      return (await Notification.requestPermission()) === 'granted';
    } catch (error) {
      console.log('[NotificationPwaAdapter - isPermissionGranted]', error);
      return false;
    }
  }

  generateFcmToken(): Observable<string | null> {
    return from(this.tokenOrNone(() => this.messaging?.requestToken(), 'generateFcmToken'));
  }

  storeFcmToken(token: string): Promise<void> {
    return keyValueStore.put(FCM_TOKEN_KEY, token);
  }

  loadFcmToken(): Promise<string | null> {
    return this.tokenOrNone(() => this.messaging?.currentToken(), 'loadFcmToken');
  }

  async clearFcmTokenOnUnsubscribe(): Promise<void> {
    try {
      await this.messaging?.deleteToken();
    } catch (error) {
      console.log('[NotificationPwaAdapter - clearFcmToken]', error);
    }
  }

  private async tokenOrNone(
    ask: () => Promise<string | null> | undefined,
    operation: string,
  ): Promise<string | null> {
    try {
      return (await ask()) ?? null;
    } catch (error) {
      console.log(`[NotificationPwaAdapter - ${operation}]`, error);
      return null;
    }
  }
}
