import { type PushTextKey } from '../push-texts/en';
import { pushText } from '../push-texts/push-text';
import { type NotificationData } from './notification-data';

interface Facts {
  verbs?: string;
  author: string;
  /** The chat or group; in a private chat its other member. */
  name: string;
  isPrivate: boolean;
  /** How many pushes the notification stands for. */
  count: number;
}

/** What a push is about, unless it says it all by itself (`direct-text.ts`). */
interface ContentKind {
  /** Names the request when it fails. */
  name: string;
  /** Which id of the push names the channel; tasks and events have none. */
  channel?: 'chatId' | 'groupId' | 'parentId';
  /** Where the server hands the content out. */
  path: (contentId: string, channelId: string) => string;
  title: (facts: Facts) => string;
  /** Whether the body begins with the author, whom the title does not name. */
  hasAuthorInBody?: (facts: Facts) => boolean;
  /** Says as much as can be said without the content. */
  fallback: PushTextKey;
  /** The page of the app that a click leads to. */
  page: (data: NotificationData) => string;
}

const pageInGroup = (groupId: string | null | undefined, path = '') =>
  groupId ? `/groups/${groupId}${path}` : '/groups';

export const contentKinds = new Map(
  Object.entries<ContentKind>({
    message: {
      name: 'getChatMessageNotification',
      channel: 'chatId',
      path: (messageId, chatId) => `messages/${messageId}?chatId=${chatId}`,
      title: ({ verbs, author, name, isPrivate, count }) => {
        if (verbs === 'quoted' || verbs === 'mentioned') {
          return `${pushText(`message.${verbs}`)} ${author}`;
        }
        if (isPrivate) {
          return count > 1 ? `${count} ${pushText('message.single.stacked', count)} ${author}` : author;
        }
        return count > 1
          ? `${count} ${pushText('message.group.stacked', count)} ${name}`
          : `${author} @ ${name}`;
      },
      hasAuthorInBody: ({ isPrivate, count }) => !isPrivate && count > 1,
      fallback: 'fallback.message',
      page: ({ channelId }) => (channelId ? `/messages/${channelId}` : '/messages'),
    },
    post: {
      name: 'getGroupPostNotification',
      channel: 'groupId',
      path: (postId, groupId) => `posts/${postId}?groupId=${groupId}`,
      title: ({ name }) => `${pushText('post.title')} ${name}:`,
      fallback: 'fallback.post',
      page: ({ channelId, contentId }) => pageInGroup(channelId, contentId && `/post/${contentId}`),
    },
    comment: {
      name: 'getGroupCommentNotification',
      channel: 'groupId',
      path: (commentId, groupId) => `comments/${commentId}?groupId=${groupId}`,
      title: ({ name, count }) =>
        count > 1
          ? `${count} ${pushText('post.comment.stacked', count)} "${name}"`
          : `${pushText('post.comment.title')} "${name}"`,
      hasAuthorInBody: () => true,
      fallback: 'fallback.comment',
      page: ({ channelId, parentId }) => pageInGroup(channelId, parentId && `/post/${parentId}/comments`),
    },
    task: {
      name: 'getTaskNotification',
      path: (taskId) => `tasks/${taskId}`,
      title: ({ verbs, author }) => {
        const title = `${pushText('task.title')} ${author}`;
        return verbs === 'edit' ? `${title} ${pushText('task.edited.title')}` : title;
      },
      fallback: 'fallback.task',
      page: ({ contentId }) => (contentId ? `/tasks/actor/${contentId}` : '/tasks/actor'),
    },
    'task-comment': {
      name: 'getTaskCommentNotification',
      channel: 'parentId',
      path: (commentId, taskId) => `tasks/${taskId}/comments/${commentId}`,
      title: ({ count }) =>
        count > 1 ? `${count} ${pushText('task.comment.stacked', count)}` : pushText('task.comment.title'),
      hasAuthorInBody: () => true,
      fallback: 'fallback.taskcomment',
      page: ({ parentId }) => (parentId ? `/tasks/shared/${parentId}` : '/tasks'),
    },
    'calendar-event': {
      name: 'getCalendarNotification',
      path: (eventId) => `calendars/events/${eventId}`,
      title: ({ author }) => `${pushText('calendar.created.title')} ${author}`,
      fallback: 'fallback.calendar',
      page: ({ contentId }) => (contentId ? `/calendar/event/${contentId}` : '/calendar'),
    },
  }),
);
