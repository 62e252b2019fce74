import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import { JSON_OR_TEXT } from '../request/operation';
import { type PostSeenCountDTO } from './external-post.dto';

@Injectable({ providedIn: 'root' })
export class ExternalPostApiService extends CoreApiService {
  readonly getPostSeenCount = this.operation<[postId: string], PostSeenCountDTO>(
    'GET /api/external/post/v1/posts/{postId}/post-seen-count',
    { accept: JSON_OR_TEXT },
  );
}
