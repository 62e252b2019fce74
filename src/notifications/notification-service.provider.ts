import { type Provider } from '@angular/core';
import { NotificationPwaAdapter } from './notification-pwa.adapter';
import { NotificationService } from './notification.service';

export const notificationServiceProvider: Provider = {
  provide: NotificationService,
  useClass: NotificationPwaAdapter,
};
