import { inject, Injectable, type OnDestroy } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { deviceFacts } from '@kavo/platform/device/device-facts';
import { defer, filter, firstValueFrom, ReplaySubject, switchMap, takeUntil, type Observable } from 'rxjs';

const LONGEST_REMOVAL = 10_000;

/** Registers this device for push messages and takes the registration back; each platform gets its tokens its own way. */
@Injectable()
export abstract class NotificationService implements OnDestroy {
  private readonly usersApi = inject(UsersApiService);
  /** From the beginning of a sign-out nobody is asked, and no registration may arrive after its removal. */
  protected readonly ended = new ReplaySubject<void>(1);

  abstract isPermissionGranted(): Promise<boolean>;
  /** An empty value stands for no token. */
  abstract generateFcmToken(): Observable<string | null>;
  abstract storeFcmToken(token: string): Promise<void>;
  abstract loadFcmToken(): Promise<string | null | undefined>;
  abstract clearFcmTokenOnUnsubscribe(): Promise<void>;

  async init(): Promise<void> {
    await defer(() => this.isPermissionGranted())
      .pipe(
        filter(Boolean),
        switchMap(() => this.generateFcmToken()),
        takeUntil(this.ended),
      )
      .forEach((token) => void this.subscribeClient(token));
  }

  async subscribeClient(token: string | null): Promise<void> {
    if (!token) {
      console.log(
        '[NotificationService - subscribeClient] Cannot register for notifications without FCM token',
      );
      return;
    }
    const facts = deviceFacts();
    const registering = this.usersApi.updateNotificationDeviceV2({
      notification_token: token,
      timezone_offset_in_minutes: -new Date().getTimezoneOffset(),
      mobile: facts.isPhone,
      browser: facts.browser,
      browser_version: facts.browserVersion,
      os: facts.os,
      os_version: facts.osVersion,
      device: facts.device,
    });
    try {
      const device = await firstValueFrom(registering.pipe(untilAnswered(), takeUntil(this.ended)), {
        defaultValue: undefined,
      });
      if (device) {
        await this.storeFcmToken(device.notification_token);
        console.log(
          '[NotificationService - subscribeClient] Client successfully registered for notifications',
        );
      }
    } catch (error) {
      console.log('[NotificationService - subscribeClient]', error);
    }
  }

  /** Nothing that fails here keeps the user from signing out, nor does a network that never answers. */
  async unsubscribeClient(): Promise<void> {
    this.ended.next();
    await Promise.race([
      this.removeRegistration(),
      new Promise((resolve) => setTimeout(resolve, LONGEST_REMOVAL)),
    ]);
  }

  ngOnDestroy(): void {
    this.ended.next();
  }

  private async removeRegistration(): Promise<void> {
    const token = await this.loadFcmToken();
    if (!token) {
      return;
    }
    try {
      await firstValueFrom(this.usersApi.deleteNotificationDeviceV2(token), { defaultValue: undefined });
    } catch (error) {
      console.log('[NotificationService - unsubscribeClient]', error);
    }
    await this.clearFcmTokenOnUnsubscribe();
  }
}
