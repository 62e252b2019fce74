import { inject, Injectable } from '@angular/core';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { firstValueFrom, from, fromEvent, map, takeUntil, type Observable } from 'rxjs';
import { NotificationService } from './notification.service';
import { WEB_MESSAGING } from './web-messaging';

const FCM_TOKEN_KEY = 'fcmToken';
/** In milliseconds: so long a person needs at least to answer the browser's question. */
const SHORTEST_ANSWER = 1000;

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
      const askedAt = performance.now();
      const answer = await Notification.requestPermission();
      // Safari and Firefox ask nobody before the first click, and say no at once.
      if (Notification.permission === 'default' && performance.now() - askedAt < SHORTEST_ANSWER) {
        return (await this.isClicked()) && (await Notification.requestPermission()) === 'granted';
      }
      return answer === 'granted';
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

  /** Waits for it; false when the user signs out before. */
  private isClicked(): Promise<boolean> {
    const click$ = fromEvent(document, 'click', { capture: true }).pipe(
      map(() => true),
      takeUntil(this.ended),
    );
    return firstValueFrom(click$, { defaultValue: false });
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
