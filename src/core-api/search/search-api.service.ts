import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { type SearchRequestDTO, type SearchResultsDTO } from './search.dto';

@Injectable({ providedIn: 'root' })
export class SearchApiService extends CoreApiService {
  readonly search = this.operation<[request: SearchRequestDTO], SearchResultsDTO>('POST /api/v1/searches', {
    question: 'searchRequestDTOCoreApiModel',
  });
}
