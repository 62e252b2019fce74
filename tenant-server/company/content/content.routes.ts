import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { routes } from '../../http/routes';

export const contentRoutes = routes({
  'GET /api/v1/content/notifications/messages/{id}': ({ params, query, company }): NotificationContentDTO =>
    company.content.notification(params.id, query.get('chatId')),
  'GET /api/v1/content/notifications/posts/{id}': ({ params, query, company }): NotificationContentDTO =>
    company.content.notification(params.id, query.get('groupId')),
  'GET /api/v1/content/notifications/comments/{id}': ({ params, query, company }): NotificationContentDTO =>
    company.content.notification(params.id, query.get('groupId')),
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
