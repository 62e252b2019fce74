import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { type ActivitiesLastSeenDTO, type ActivitiesPageDTO } from './activities.dto';

@Injectable({ providedIn: 'root' })
export class ActivitiesApiService extends CoreApiService {
  readonly getMyActivities = this.operation<[count: number, after?: string | null], ActivitiesPageDTO>(
    'GET /api/v1/activities',
    { query: ['count', 'after?'] },
  );

  readonly lastSeenForActivities = this.operation<[seen: ActivitiesLastSeenDTO], unknown>(
    'POST /api/v1/activities/last-seen',
    { body: 'activitiesLastSeenDTOCoreApiModel' },
  );
}
