import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { type NotificationTimeSettingsDTO, type UpdateNotificationTimeSettingsDTO } from './settings.dto';

/** When the tenant's users get no push messages. */
@Injectable({ providedIn: 'root' })
export class SettingsApiService extends CoreApiService {
  readonly getNotificationTimeSettings = this.operation<[], NotificationTimeSettingsDTO>(
    'GET /api/v1/settings/notification/quiet-time',
  );

  readonly updateNotificationTimeSettings = this.operation<
    [changes: UpdateNotificationTimeSettingsDTO],
    NotificationTimeSettingsDTO
  >('PATCH /api/v1/settings/notification/quiet-time', {
    body: 'updateNotificationTimeSettingsDTOCoreApiModel',
  });
}
