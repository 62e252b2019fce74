import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { type MetabaseUrlDTO } from './metabase.dto';

@Injectable({ providedIn: 'root' })
export class MetabaseApiService extends CoreApiService {
  readonly generateUrl = this.operation<[], MetabaseUrlDTO>('POST /api/v1/metabase');
}
