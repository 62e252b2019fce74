import { type NotificationData } from '../push/notification-data';

/** The route of the app that shows what a notification is about. */
export function pathOfContent({ contentType, contentId, channelId, parentId }: NotificationData): string {
  switch (contentType) {
    case 'message':
      return channelId ? `/messages/${channelId}` : '/messages';
    case 'post':
      return pathInGroup(channelId, contentId && `/post/${contentId}`);
    case 'comment':
      return pathInGroup(channelId, parentId && `/post/${parentId}/comments`);
    case 'task':
      return contentId ? `/tasks/actor/${contentId}` : '/tasks/actor';
    case 'task-comment':
      return parentId ? `/tasks/shared/${parentId}` : '/tasks';
    case 'calendar-event':
      return contentId ? `/calendar/event/${contentId}` : '/calendar';
    default:
      return '/newsfeed';
  }
}

function pathInGroup(groupId: string | null | undefined, path = ''): string {
  return groupId ? `/groups/${groupId}${path}` : '/groups';
}
