import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { NotificationTimeSettingsService } from './notification-time-settings.service';
import { QuietDaysCardComponent } from './quiet-days-card.component';
import { QuietHoursCardComponent } from './quiet-hours-card.component';

/** When nobody in the company is notified. */
@Component({
  selector: 'kavo-configuration-notification',
  imports: [PageLoadComponent, QuietDaysCardComponent, QuietHoursCardComponent],
  template: `
    @if (service.settings(); as settings) {
      <div class="cards">
        <kavo-configuration-quiet-hours
          [enabled]="settings.quiet_hours_enabled"
          [selectedHourFrom]="parseTime(settings.quiet_hours_start_time)"
          [selectedHourTo]="parseTime(settings.quiet_hours_end_time)"
          (enableChanged)="service.enableQuietHours($event)"
          (hourFromChanged)="service.updateStartQuietHours($event)"
          (hourToChanged)="service.updateEndQuietHours($event)"
        />
        <kavo-configuration-quiet-days
          [enabled]="settings.quiet_days_enabled"
          [selectedWeekdays]="settings.quiet_weekdays ?? []"
          (enableChanged)="service.enableQuietDays($event)"
          (weekdaysChanged)="service.updateWeekDays($event)"
        />
      </div>
    } @else {
      <kavo-page-load [load]="load" />
    }
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationConfigurationComponent {
  protected readonly service = inject(NotificationTimeSettingsService);
  protected readonly load = pageLoad(
    () => undefined,
    () => this.service.getNotificationTimeSettings(),
  );

  /** The server may write seconds, too. */
  protected parseTime(time: string | null): string {
    return (time ?? '').slice(0, 5);
  }
}
