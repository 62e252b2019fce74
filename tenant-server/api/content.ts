/*
 * Answers requests for what a notification is about. All paths end up in `notification`, which
 * looks the content up by id and checks it against the chat, group or task that the request names,
 * if any.
 */
import { type DemoCompany } from '../demo-company/demo-company';
import { Refusal } from '../http/answer';
import { routes } from '../http/routes';

export const content = routes({
  'GET /api/v1/content/notifications/messages/{id}': ({ params, query, company }) =>
    notification(company, params.id, query.get('chatId')),
  'GET /api/v1/content/notifications/posts/{id}': ({ params, query, company }) =>
    notification(company, params.id, query.get('groupId')),
  'GET /api/v1/content/notifications/comments/{id}': ({ params, query, company }) =>
    notification(company, params.id, query.get('groupId')),
  'GET /api/v1/content/notifications/tasks/{id}': ({ params, company }) => notification(company, params.id),
  'GET /api/v1/content/notifications/tasks/{taskId}/comments/{id}': ({ params, company }) =>
    notification(company, params.id, params.taskId),
  'GET /api/v1/content/notifications/calendars/events/{id}': ({ params, company }) =>
    notification(company, params.id),
});

function notification({ notificationContents }: DemoCompany, id: string, ownerId?: string | null) {
  const content = notificationContents[id];
  // An absent query parameter is `null` and becomes `undefined`, which matches content without an
  // owner. A wrong owner gets the same 404 as an unknown id.
  if (!content || content.owner !== (ownerId ?? undefined)) {
    throw new Refusal(404, { message: `There is no content ${id}` });
  }
  // `owner` serves the check alone; `JSON.stringify` leaves out what is `undefined`.
  return { ...content, owner: undefined };
}
