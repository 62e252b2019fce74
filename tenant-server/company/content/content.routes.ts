/*
 * Maps the addresses that give the content of push messages to the subject that can supply it.
 * Messages, tasks, task comments and events are answered by their own subjects, posts and comments
 * by `company.content`. Each is asked on behalf of the actor.
 */
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { routes } from '../../http/routes';

/**
 * For messages, posts and comments the chat or group comes from the query, since the path holds
 * only their own id; a missing one is passed on as an empty string.
 */
export const contentRoutes = routes({
  'GET /api/v1/content/notifications/messages/{id}': ({
    actor,
    params,
    query,
    company,
  }): NotificationContentDTO =>
    company.chats.messages.notification(actor, query.get('chatId') ?? '', params.id),
  'GET /api/v1/content/notifications/posts/{id}': ({
    actor,
    params,
    query,
    company,
  }): NotificationContentDTO => company.content.post(actor, query.get('groupId') ?? '', params.id),
  'GET /api/v1/content/notifications/comments/{id}': ({
    actor,
    params,
    query,
    company,
  }): NotificationContentDTO => company.content.comment(actor, query.get('groupId') ?? '', params.id),
  'GET /api/v1/content/notifications/tasks/{id}': ({ actor, params, company }): NotificationContentDTO =>
    company.tasks.notification(actor, params.id),
  'GET /api/v1/content/notifications/tasks/{taskId}/comments/{id}': ({
    actor,
    params,
    company,
  }): NotificationContentDTO => company.tasks.comments.notification(actor, params.taskId, params.id),
  'GET /api/v1/content/notifications/calendars/events/{id}': ({
    actor,
    params,
    company,
  }): NotificationContentDTO => company.calendar.notification(actor, params.id),
});
