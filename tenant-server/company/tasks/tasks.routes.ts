/*
 * Ties the task addresses of the API to the company's tasks and their comments. A handler takes
 * the actor, the path parameters, the query or the body from the request and passes them on in a
 * single call, whose result is the answer. No rule is applied here: who may do what, and what is
 * refused, is settled in the methods called.
 */
import { type CommentDTO, type CommentsPageDTO } from '../../../src/core-api/comment.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import {
  type CompletedTasksDTO,
  type DistributedTaskDTO,
  type RecipientStatusUpdateDTO,
  type TaskListsDTO,
  type TaskRecipientDTO,
  type TaskRecipientsPageDTO,
} from '../../../src/core-api/tasks/tasks.dto';
import { type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { routes } from '../../http/routes';

export const taskRoutes = routes({
  'GET /api/v1/tasks': ({ actor, company }): TaskListsDTO => company.tasks.lists(actor),
  'POST /api/v1/tasks': ({ actor, body, company }): DistributedTaskDTO => company.tasks.create(actor, body()),
  'GET /api/v1/tasks/completed': ({ actor, query, company }): CompletedTasksDTO =>
    company.tasks.completed(actor, query),
  'PATCH /api/v1/tasks/{taskId}': ({ actor, params, body, company }): DistributedTaskDTO =>
    company.tasks.change(actor, params.taskId, body()),
  'DELETE /api/v1/tasks/{taskId}': ({ actor, params, company }): DistributedTaskDTO =>
    company.tasks.delete(actor, params.taskId),

  'GET /api/v1/tasks/{taskId}/recipients': ({ actor, params, company }): TaskRecipientDTO[] =>
    company.tasks.recipients(actor, params.taskId),
  'GET /api/v1/tasks/{taskId}/recipients-v2': ({ actor, params, query, company }): TaskRecipientsPageDTO =>
    company.tasks.recipientsPage(actor, params.taskId, query),
  'PATCH /api/v1/tasks/{taskId}/recipients': ({ actor, params, body, company }): TaskRecipientDTO[] =>
    company.tasks.changeRecipients(actor, params.taskId, body()),
  'PUT /api/v1/tasks/{taskId}/recipients/@me': ({ actor, params, body, company }): RecipientStatusUpdateDTO =>
    company.tasks.changeStanding(actor, params.taskId, body()),

  'GET /api/v1/tasks/{taskId}/comments': ({ actor, params, query, company }): CommentsPageDTO =>
    company.tasks.comments.page(actor, params.taskId, query),
  'POST /api/v1/tasks/{taskId}/comments': ({ actor, params, body, company }): CommentDTO =>
    company.tasks.comments.write(actor, params.taskId, body()),
  'DELETE /api/v1/tasks/{taskId}/comments/{id}': ({ actor, params, company }): CommentDTO =>
    company.tasks.comments.delete(actor, params.taskId, params.id),

  'GET /api/v1/tasks/{taskId}/comments/{id}/reactions/users': ({
    actor,
    params,
    query,
    company,
  }): UserReactionsPageDTO => company.tasks.comments.reactingUsers(actor, params.taskId, params.id, query),
  'POST /api/v1/tasks/{taskId}/comments/{id}/reactions/{type}/@me': ({ actor, params, company }): void =>
    company.tasks.comments.react(actor, params.taskId, params.id, params.type as ReactionTypeCoreApiModel),
  'DELETE /api/v1/tasks/{taskId}/comments/{id}/reactions/@me': ({ actor, params, company }): void =>
    company.tasks.comments.takeReactionBack(actor, params.taskId, params.id),
});
