import { Injectable } from '@angular/core';
import { type CommentDTO, type CommentsPageDTO } from '../comment.dto';
import { type ReactionTypeCoreApiModel } from '../reaction.dto';
import { CoreApiService } from '../request/core-api.service';
import {
  PAGE,
  PEOPLE,
  REACTING_USERS,
  type Page,
  type People,
  type ReactingUsers,
} from '../request/list-queries';
import { type UserReactionsPageDTO } from '../users/users.dto';
import {
  type CompletedTasksDTO,
  type CreateTaskCommentDTO,
  type DistributedTaskDTO,
  type RecipientStatusUpdateDTO,
  type RecipientUpdateDTO,
  type TaskCreationDTO,
  type TaskListsDTO,
  type TaskRecipientDTO,
  type TaskRecipientsPageDTO,
  type TaskUpdateDTO,
} from './tasks.dto';

@Injectable({ providedIn: 'root' })
export class TasksApiService extends CoreApiService {
  readonly addCommentReaction1 = this.operation<
    [taskId: string, commentId: string, reactionType: ReactionTypeCoreApiModel, body?: unknown],
    unknown
  >(
    'POST /api/v1/tasks/{taskId}/comments/{commentId}/reactions/{reactionType:ReactionTypeCoreApiModel}/@me',
    { body: 'body?', accept: [] },
  );

  readonly createTask = this.operation<[task: TaskCreationDTO], DistributedTaskDTO>('POST /api/v1/tasks', {
    body: 'taskCreationDTOCoreApiModel',
  });

  readonly createTaskComment = this.operation<[taskId: string, comment: CreateTaskCommentDTO], CommentDTO>(
    'POST /api/v1/tasks/{taskId}/comments',
    { body: 'createTaskCommentDTOCoreApiModel' },
  );

  readonly deleteTask = this.operation<[taskId: string], DistributedTaskDTO>('DELETE /api/v1/tasks/{taskId}');

  readonly deleteTaskComment = this.operation<[taskId: string, commentId: string], CommentDTO>(
    'DELETE /api/v1/tasks/{taskId}/comments/{commentId}',
  );

  readonly getCommentReactions1 = this.operation<
    [taskId: string, commentId: string, ...ReactingUsers],
    UserReactionsPageDTO
  >('GET /api/v1/tasks/{taskId}/comments/{commentId}/reactions/users', { query: REACTING_USERS });

  readonly getCompletedTasks = this.operation<[count: number, cursor?: string | null], CompletedTasksDTO>(
    'GET /api/v1/tasks/completed',
    { query: ['count', 'cursor?'] },
  );

  readonly getRecipients = this.operation<[taskId: string], TaskRecipientDTO[]>(
    'GET /api/v1/tasks/{taskId}/recipients',
  );

  readonly getRecipientsV2 = this.operation<
    [taskId: string, ...People, filter?: string, status?: string[]],
    TaskRecipientsPageDTO
  >('GET /api/v1/tasks/{taskId}/recipients-v2', { query: [...PEOPLE, 'filter?', 'status*'] });

  readonly getTaskComments = this.operation<[taskId: string, ...Page], CommentsPageDTO>(
    'GET /api/v1/tasks/{taskId}/comments',
    { query: PAGE },
  );

  readonly getTasks = this.operation<[], TaskListsDTO>('GET /api/v1/tasks');

  readonly removeCommentReaction1 = this.operation<[taskId: string, commentId: string], unknown>(
    'DELETE /api/v1/tasks/{taskId}/comments/{commentId}/reactions/@me',
    { accept: [] },
  );

  readonly updateMyRecipientStatus = this.operation<
    [taskId: string, update: RecipientStatusUpdateDTO],
    RecipientStatusUpdateDTO
  >('PUT /api/v1/tasks/{taskId}/recipients/@me', { body: 'recipientStatusUpdateDTOCoreApiModel' });

  readonly updateRecipients = this.operation<
    [taskId: string, changes: RecipientUpdateDTO],
    TaskRecipientDTO[]
  >('PATCH /api/v1/tasks/{taskId}/recipients', { body: 'recipientUpdateDTOCoreApiModel' });

  readonly updateTask = this.operation<[taskId: string, changes: TaskUpdateDTO], DistributedTaskDTO>(
    'PATCH /api/v1/tasks/{taskId}',
    { body: 'taskUpdateDTOCoreApiModel' },
  );
}
