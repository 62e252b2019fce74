import { type PushPayload } from './push-payload';

/** The pages on which a push would tell nothing new. */
export function pagesAbout(payload: PushPayload): string[] {
  const { contentType, chatId, groupId, taskId, calendarEventId } = payload;
  return [
    ...(contentType.startsWith('task') ? ['/tasks/actor'] : []),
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
