import { type PushPayload } from './push-payload';

/**
 * The pages on which a push would tell nothing new. The list of the user's own tasks is one for every push.
 */
export function pagesAbout({ chatId, groupId, taskId, calendarEventId }: PushPayload): string[] {
  return [
    '/tasks/actor',
    ...page('/messages', chatId),
    ...page('/groups', groupId),
    ...page('/tasks/shared', taskId),
    ...page('/tasks/actor', taskId),
    ...page('/calendar/event', calendarEventId),
  ];
}

function page(area: string, id: string | undefined): string[] {
  return id ? [`${area}/${encodeURIComponent(id)}`] : [];
}
