export interface NativePushData {
  notificationType?: string;
  /** The chat, the group, or the task of a comment. */
  channelId?: string;
  contentId?: string;
  /** The post of a comment. */
  parentId?: string;
  verbs?: string;
}

/** The screen that a tapped notification is about. */
export function routeOfPush(data: NativePushData): string {
  const { notificationType, channelId, contentId, parentId, verbs } = data;
  const path = (...parts: (string | undefined)[]) => parts.filter(Boolean).join('/');
  const post = (postId: string | undefined, ...rest: string[]) =>
    channelId && postId ? path('/groups', channelId, 'post', postId, ...rest) : path('/groups', channelId);
  switch (notificationType) {
    case 'message':
      return path('/messages', channelId);
    case 'post':
      return post(contentId);
    case 'comment':
      return post(parentId, 'comments');
    case 'task':
      return path('/tasks/actor', contentId);
    case 'calendar-event':
      return verbs === 'delete' || !contentId ? '/calendar' : path('/calendar/event', contentId);
    case 'task-comment':
      return channelId ? path('/tasks/shared', channelId) : '/tasks/actor';
    default:
      return '/newsfeed';
  }
}
