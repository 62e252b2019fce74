import { inject, Injectable } from '@angular/core';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { environmentCookies, serverAppVersion } from '@kavo/platform/environment/cookies';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';
import { from, type Observable } from 'rxjs';
import { NotificationService } from './notification.service';
import { routeOfPush, type NativePushData } from './route-of-push';

const FCM_TOKEN_KEY = 'fcmToken';

/** Push messages inside the phone app, whose shell shows them and tells of taps. */
@Injectable()
export class NotificationNativeAdapter extends NotificationService {
  private readonly pages = inject(PageOpener);
  private registered!: () => void;
  private refused!: (error: unknown) => void;
  private readonly registration = new Promise<void>((resolve, reject) => {
    this.registered = resolve;
    this.refused = reject;
  });

  override async init(): Promise<void> {
    await this.listen();
    await this.tellShell();
    void super.init();
  }

  async isPermissionGranted(): Promise<boolean> {
    try {
      return (await (await nativeShell()).requestPushPermissions()).receive === 'granted';
    } catch (error) {
      console.error('[NotificationNativeAdapter - isPermissionGranted]', error);
      return false;
    }
  }

  generateFcmToken(): Observable<string | null> {
    return from(this.requestToken());
  }

  async storeFcmToken(token: string): Promise<void> {
    await (await nativeShell()).writeToStorage(FCM_TOKEN_KEY, token);
  }

  async loadFcmToken(): Promise<string | null> {
    return (await nativeShell()).readFromStorage(FCM_TOKEN_KEY);
  }

  /** On Android the key belongs to the shell. */
  async clearFcmTokenOnUnsubscribe(): Promise<void> {
    if (isIosNative) {
      await (await nativeShell()).removeFromStorage(FCM_TOKEN_KEY);
    }
  }

  private async requestToken(): Promise<string | null> {
    const shell = await nativeShell();
    try {
      if (isIosNative) {
        await shell.registerPushNotifications();
        await this.registration;
      }
      return await shell.getFcmToken();
    } catch (error) {
      console.error('[NotificationNativeAdapter - generateFcmToken]', error);
      return null;
    }
  }

  private async listen(): Promise<void> {
    const shell = await nativeShell();
    // Awaited by nobody where no token is asked for.
    this.registration.catch(() => undefined);
    await shell.addPushNotificationListener('registration', () => this.registered());
    await shell.addPushNotificationListener('registrationError', (error) => this.refused(error));
    await shell.addPushNotificationListener('pushNotificationReceived', (event) =>
      console.log('[NotificationNativeAdapter - received]', event),
    );
    await shell.addPushNotificationListener('pushNotificationActionPerformed', ({ notification }) => {
      if (notification.data) {
        void this.pages.open(routeOfPush(notification.data as NativePushData));
      }
      void shell.removeAllDeliveredNotifications();
    });
  }

  /** What the shell needs to fetch the content of pushes by itself. */
  private async tellShell(): Promise<void> {
    const { writeToSharedStorage, writeToStorage } = await nativeShell();
    const write = isIosNative ? writeToSharedStorage : writeToStorage;
    const values = {
      endpoint_core_api: `${location.origin}/api/v1`,
      realm: environmentCookies.cookieTenant ?? '',
      appVersion: serverAppVersion ?? '',
    };
    for (const [key, value] of Object.entries(values)) {
      await write(key, value).catch((error: unknown) =>
        console.error('[NotificationNativeAdapter - init]', error),
      );
    }
  }
}
