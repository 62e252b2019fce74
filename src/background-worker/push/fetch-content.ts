import { fetchWithRetry } from '../fetch-with-retry';
import { type PushTextKey } from '../push-texts/en';
import { pushText } from '../push-texts/push-text';
import { getAccessToken } from '../session/access-token';
import { titleWithoutContent } from './direct-text';
import { type ReceivedPush } from './push-payload';
import { showNotification } from './show-notification';

export type NotificationContent = {
  /** "privatechat" for a chat of two. */
  channel_type?: string | null;
  channel_name?: string | null;
  author_name?: string | null;
  body?: string | null;
  attachments?: { mime_type?: string | null }[] | null;
  /** The post of a comment, the task of a task comment. */
  parent_id?: string | null;
};

type LookUp = {
  name: string;
  /** Which id of the push names the channel; tasks and events have none. */
  channel?: 'chatId' | 'groupId' | 'parentId';
  /** Says as much as can be said without the content. */
  fallback: PushTextKey;
  path: (contentId: string, channelId: string) => string;
};

const lookUps: Partial<Record<string, LookUp>> = {
  message: {
    name: 'getChatMessageNotification',
    channel: 'chatId',
    fallback: 'fallback.message',
    path: (messageId, chatId) => `messages/${messageId}?chatId=${chatId}`,
  },
  post: {
    name: 'getGroupPostNotification',
    channel: 'groupId',
    fallback: 'fallback.post',
    path: (postId, groupId) => `posts/${postId}?groupId=${groupId}`,
  },
  comment: {
    name: 'getGroupCommentNotification',
    channel: 'groupId',
    fallback: 'fallback.comment',
    path: (commentId, groupId) => `comments/${commentId}?groupId=${groupId}`,
  },
  task: {
    name: 'getTaskNotification',
    fallback: 'fallback.task',
    path: (taskId) => `tasks/${taskId}`,
  },
  'task-comment': {
    name: 'getTaskCommentNotification',
    channel: 'parentId',
    fallback: 'fallback.taskcomment',
    path: (commentId, taskId) => `tasks/${taskId}/comments/${commentId}`,
  },
  'calendar-event': {
    name: 'getCalendarNotification',
    fallback: 'fallback.calendar',
    path: (eventId) => `calendars/events/${eventId}`,
  },
};

/**
 * The content that a push is about; absent when there is nothing to fetch for its kind. When the server does
 * not hand the content out, the user gets a notification without it before this fails.
 */
export async function fetchContent(payload: ReceivedPush): Promise<NotificationContent | undefined> {
  const { contentType, contentId } = payload;
  const lookUp = lookUps[contentType];
  if (!lookUp) {
    return undefined;
  }
  const { name, channel, path } = lookUp;
  const channelId = channel && payload[channel];
  if (channel && !channelId) {
    throw new Error(`Missing parameter ${channel}:  contentId: ${contentId} when calling ${name}`);
  }
  const token = await getAccessToken();
  try {
    return await requestContent(path(contentId, channelId ?? ''), token);
  } catch (cause) {
    await showWithoutContent(payload);
    throw new Error(`The content of a push could not be fetched by ${name}`, { cause });
  }
}

/** Says as much as a push tells by itself. */
export async function showWithoutContent(payload: ReceivedPush): Promise<void> {
  const { contentType, contentId, verbs } = payload;
  const lookUp = lookUps[contentType];
  if (!lookUp) {
    return;
  }
  const title = titleWithoutContent(payload);
  const channelId = (lookUp.channel && payload[lookUp.channel]) ?? null;
  await showNotification(
    title ? { title, body: '' } : { title: pushText('fallback.title'), body: pushText(lookUp.fallback) },
    // Without a channel they share one tag, so that each replaces the one before.
    channelId ?? 'null',
    { channelId, contentType, contentId, verbs, count: 0 },
    payload,
  );
}

async function requestContent(path: string, token: string): Promise<NotificationContent> {
  const response = await fetchWithRetry(`${self.location.origin}/api/v1/content/notifications/${path}`, {
    headers: {
      Authorization: `Bearer ${token}`,
      'Content-Type': 'application/json',
      Accept: 'application/json',
    },
  });
  if (!response.ok) {
    throw new Error(`Status ${response.status}`);
  }
  return (await response.json()) as NotificationContent;
}
