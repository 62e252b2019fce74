import { type Provider } from '@angular/core';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { NotificationNativeAdapter } from './notification-native.adapter';
import { NotificationPwaAdapter } from './notification-pwa.adapter';
import { NotificationService } from './notification.service';

export const notificationServiceProvider: Provider = {
  provide: NotificationService,
  useClass: isNativeApp ? NotificationNativeAdapter : NotificationPwaAdapter,
};
