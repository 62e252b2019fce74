import { inject, Injectable } from '@angular/core';
import {
  type NotificationTimeSettingsDTO,
  type UpdateNotificationTimeSettingsDTO,
  type WeekdayDTO,
} from '@kavo/core-api/settings/settings.dto';
import { SettingsApiService } from '@kavo/core-api/settings/settings-api.service';
import { statusOf } from '@kavo/core/http/error-status';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { catchError, delay, type Observable, switchMap, throwError } from 'rxjs';
import { SavedSettings } from '../frame/saved-settings';

/** In milliseconds: until the first settings can be read. */
const FIRST_WRITE = 400;

/** When nobody in the company is notified. Each change is saved at once, by a request of its own. */
@Injectable({ providedIn: 'root' })
export class NotificationTimeSettingsService {
  private readonly api = inject(SettingsApiService);
  private readonly snackbars = inject(SnackbarService);

  private readonly saved = new SavedSettings<NotificationTimeSettingsDTO>(
    () => this.read(),
    () => this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true }),
  );
  /** With every change that is being saved; none while they are being loaded. */
  readonly settings = this.saved.shown;

  getNotificationTimeSettings(): Observable<NotificationTimeSettingsDTO> {
    return this.saved.load();
  }

  enableQuietHours(isEnabled: boolean): void {
    this.save({ quiet_hours_enabled: isEnabled });
  }

  enableQuietDays(isEnabled: boolean): void {
    this.save({ quiet_days_enabled: isEnabled });
  }

  /** Whoever has only looked at the list leaves the days that another administrator has chosen meanwhile. */
  updateWeekDays(weekdays: WeekdayDTO[]): void {
    const isSame = weekdays.toSorted().join() === this.settings()?.quiet_weekdays?.toSorted().join();
    this.saved.save(isSame ? {} : { quiet_weekdays: weekdays }, ({ quiet_weekdays }) =>
      this.api.updateNotificationTimeSettings({ quiet_weekdays }),
    );
  }

  updateStartQuietHours(time: string): void {
    this.save({ quiet_hours_start_time: time });
  }

  updateEndQuietHours(time: string): void {
    this.save({ quiet_hours_end_time: time });
  }

  private save(change: UpdateNotificationTimeSettingsDTO): void {
    this.saved.save(change, () => this.api.updateNotificationTimeSettings(change));
  }

  /** A company that has none yet gets its first ones. */
  private read(): Observable<NotificationTimeSettingsDTO> {
    return this.api.getNotificationTimeSettings().pipe(
      catchError((error: unknown) =>
        statusOf(error) === 404
          ? this.updateInitialQuietHoursAndDays().pipe(
              delay(FIRST_WRITE),
              switchMap(() => this.api.getNotificationTimeSettings()),
            )
          : throwError(() => error),
      ),
    );
  }

  private updateInitialQuietHoursAndDays(): Observable<NotificationTimeSettingsDTO> {
    return this.api.updateNotificationTimeSettings({
      quiet_hours_start_time: '22:00',
      quiet_hours_end_time: '07:00',
      quiet_weekdays: ['SUNDAY', 'SATURDAY'],
    });
  }
}
