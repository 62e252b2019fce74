import { Injectable } from '@angular/core';
import { type PostsPageDTO } from '../groups/posts.dto';
import { CoreApiService } from '../request/core-api.service';
import { PAGE, type Page } from '../request/list-queries';
import { type NewsfeedLastSeenDTO, type NotificationContentDTO } from './content.dto';

@Injectable({ providedIn: 'root' })
export class ContentApiService extends CoreApiService {
  readonly getChatMessageNotification = this.operation<
    [messageId: string, chatId: string],
    NotificationContentDTO
  >('GET /api/v1/content/notifications/messages/{messageId}', { query: ['chatId'] });

  readonly getCommentNotification = this.operation<
    [commentId: string, groupId: string],
    NotificationContentDTO
  >('GET /api/v1/content/notifications/comments/{commentId}', { query: ['groupId'] });

  /** Of a comment on a task. */
  readonly getCommentNotification1 = this.operation<
    [taskId: string, commentId: string],
    NotificationContentDTO
  >('GET /api/v1/content/notifications/tasks/{taskId}/comments/{commentId}');

  readonly getEventNotification = this.operation<[eventId: string], NotificationContentDTO>(
    'GET /api/v1/content/notifications/calendars/events/{eventId}',
  );

  readonly getNewsfeed = this.operation<[...Page, published?: boolean, highlighted?: boolean], PostsPageDTO>(
    'GET /api/v1/content/newsfeed',
    { query: [...PAGE, 'published?', 'highlighted?'] },
  );

  readonly getPostNotification = this.operation<[postId: string, groupId: string], NotificationContentDTO>(
    'GET /api/v1/content/notifications/posts/{postId}',
    { query: ['groupId'] },
  );

  readonly getTaskNotification = this.operation<[taskId: string], NotificationContentDTO>(
    'GET /api/v1/content/notifications/tasks/{taskId}',
  );

  readonly lastSeenForNewsfeed = this.operation<[seen: NewsfeedLastSeenDTO], unknown>(
    'POST /api/v1/content/newsfeed/last-seen',
    { body: 'newsfeedLastSeenDTOCoreApiModel' },
  );
}
