import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import {
  type UpdateVideoConversionDTO,
  type UploadUrlCreationDTO,
  type UploadUrlDTO,
  type VideoConversionDTO,
} from './files.dto';

@Injectable({ providedIn: 'root' })
export class FilesApiService extends CoreApiService {
  readonly createConversion = this.operation<[body?: unknown], UploadUrlDTO>(
    'POST /api/v1/files/video-conversions',
    { body: 'body?' },
  );

  readonly createUploadUrl = this.operation<[file?: UploadUrlCreationDTO], UploadUrlDTO>(
    'POST /api/v1/files/upload-urls',
    { body: 'body?' },
  );

  readonly getConversion = this.operation<[videoId: string], VideoConversionDTO>(
    'GET /api/v1/files/video-conversions/{videoId}',
  );

  readonly updateConversion = this.operation<
    [videoId: string, update: UpdateVideoConversionDTO],
    VideoConversionDTO
  >('PUT /api/v1/files/video-conversions/{videoId}', { body: 'updateVideoConversionDTOCoreApiModel' });
}
