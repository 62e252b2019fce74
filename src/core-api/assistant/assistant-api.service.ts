import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { type SummarizeRequestDTO, type SummaryDTO } from './assistant.dto';

@Injectable({ providedIn: 'root' })
export class AssistantApiService extends CoreApiService {
  readonly summarize = this.operation<[request: SummarizeRequestDTO], SummaryDTO>(
    'POST /api/v1/assistant/summarize',
    { question: 'summarizeRequestDTOCoreApiModel' },
  );
}
