import { fetchWithRetry } from '../fetch-with-retry';
import { pushText } from '../push-texts/push-text';
import { getAccessToken } from '../session/access-token';
import { contentKinds } from './content-kinds';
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

/**
 * The content that a push is about; absent when there is nothing to fetch for its kind. When the server does
 * not hand the content out, the user gets a notification without it before this fails.
 */
export async function fetchContent(payload: ReceivedPush): Promise<NotificationContent | undefined> {
  const { contentType, contentId } = payload;
  const kind = contentKinds.get(contentType);
  if (!kind) {
    return undefined;
  }
  const { name, channel, path } = kind;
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
  const kind = contentKinds.get(contentType);
  if (!kind) {
    return;
  }
  const title = titleWithoutContent(payload);
  const channelId = (kind.channel && payload[kind.channel]) ?? null;
  await showNotification(
    title ? { title, body: '' } : { title: pushText('fallback.title'), body: pushText(kind.fallback) },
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
