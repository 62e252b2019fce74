import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'kavo-configuration-notification',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationConfigurationComponent {}
