/** When the tenant's users get no push messages. Times read like "22:00", with or without seconds. */
export interface NotificationTimeSettingsDTO {
  quiet_hours_enabled: boolean;
  quiet_hours_start_time: string;
  quiet_hours_end_time: string;
  quiet_days_enabled: boolean;
  quiet_weekdays: WeekdayDTO[];
}

export type WeekdayDTO = 'MONDAY' | 'TUESDAY' | 'WEDNESDAY' | 'THURSDAY' | 'FRIDAY' | 'SATURDAY' | 'SUNDAY';

export type UpdateNotificationTimeSettingsDTO = Partial<NotificationTimeSettingsDTO>;
