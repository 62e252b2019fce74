/**
 * When the tenant's users get no push messages. Times read like "22:00", with or without seconds; what nobody has set yet
 * is null.
 */
export interface NotificationTimeSettingsDTO {
  quiet_hours_enabled: boolean;
  quiet_hours_start_time: string | null;
  quiet_hours_end_time: string | null;
  quiet_days_enabled: boolean;
  quiet_weekdays: WeekdayDTO[] | null;
}

export type WeekdayDTO = 'MONDAY' | 'TUESDAY' | 'WEDNESDAY' | 'THURSDAY' | 'FRIDAY' | 'SATURDAY' | 'SUNDAY';

export type UpdateNotificationTimeSettingsDTO = Partial<NotificationTimeSettingsDTO>;
