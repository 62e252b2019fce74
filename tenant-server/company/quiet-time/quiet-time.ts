/*
 * Holds the settings in memory as one object that is replaced, not modified, by each change.
 */
import {
  type NotificationTimeSettingsDTO,
  type UpdateNotificationTimeSettingsDTO,
} from '../../../src/core-api/settings/settings.dto';
import { refuseUnless } from '../../http/answer';

/** When nobody gets push messages. */
export class QuietTime {
  /** Nothing until an administrator first sets it. */
  private settings?: NotificationTimeSettingsDTO;

  get(): NotificationTimeSettingsDTO {
    refuseUnless(this.settings, 404, 'There is no quiet time');
    return this.settings;
  }

  change(changes: UpdateNotificationTimeSettingsDTO): NotificationTimeSettingsDTO {
    // The later spread wins: defaults, then earlier settings, then the changes. A first change
    // with only weekdays still gets 22:00 to 07:00.
    this.settings = {
      quiet_hours_enabled: false,
      quiet_hours_start_time: '22:00',
      quiet_hours_end_time: '07:00',
      quiet_days_enabled: false,
      quiet_weekdays: [],
      ...this.settings,
      ...changes,
    };
    return this.settings;
  }
}
