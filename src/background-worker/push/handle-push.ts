import { SharedKey } from '@kavo/platform/worker-contract';
import { SERVER_PAGES } from '../caches/server-pages';
import { findWindows, type OpenWindow } from '../find-windows';
import { findUser } from '../session/access-token';
import { findSharedValue } from '../session/shared-records';
import { describeContent } from './content-text';
import { describeDirectly } from './direct-text';
import { fetchContent, type NotificationContent, showWithoutContent } from './fetch-content';
import { type NotificationData } from './notification-data';
import { pagesAbout } from './pages-about';
import { type PushPayload, type ReceivedPush } from './push-payload';
import { showNotification } from './show-notification';
import { tracePush } from './trace-push';

declare const self: ServiceWorkerGlobalScope;

/** Ends when the last stacked notification is shown: two at the same time would count on from one number. */
let stacking: Promise<void> = Promise.resolve();

export function handlePush(event: PushEvent): void {
  event.waitUntil(
    receivePush(event.data).catch((error: unknown) => console.error('[SW] Push failed:', error)),
  );
}

async function receivePush(message: PushMessageData | null): Promise<void> {
  const data = (message?.json() as { data?: PushPayload } | undefined)?.data;
  if (!data) {
    return;
  }
  tracePush(data);
  const payload = { ...data, recipient: await findUser() };
  const { contentType, contentId } = payload;
  if (!contentType || !contentId || (await isRepeated(payload))) {
    return;
  }
  const windows = await findWindows();
  if (isInView(payload, windows)) {
    return;
  }
  const text = describeDirectly(payload);
  if (text) {
    await showNotification(text, contentId, { contentType, contentId, verbs: payload.verbs }, payload);
  } else if (await isWaitingAtLogin(windows)) {
    await showWithoutContent(payload);
  } else {
    await showContent(payload);
  }
}

async function isRepeated({ channelId, eventId, verbs }: PushPayload): Promise<boolean> {
  const shown = await findShown(channelId);
  return eventId !== undefined && shown.some((data) => data.contentId === eventId && data.verbs === verbs);
}

function isInView(payload: PushPayload, windows: readonly OpenWindow[]): boolean {
  const pages = pagesAbout(payload).map((page) => self.location.origin + page);
  return windows.some(
    ({ client, address }) => client.visibilityState === 'visible' && pages.includes(address),
  );
}

/**
 * The user's sign-in outlives a browser that was closed. Whoever opens it next stands at the login, which may be on any
 * host, and may be somebody else, unless the app is open too.
 */
async function isWaitingAtLogin(windows: readonly OpenWindow[]): Promise<boolean> {
  const isAppOpen = windows.some(({ address }) => !SERVER_PAGES.test(new URL(address).pathname));
  return !isAppOpen && !!(await findSharedValue(SharedKey.isAtLogin));
}

async function showContent(payload: ReceivedPush): Promise<void> {
  const content = await fetchContent(payload);
  if (content) {
    const shown = stacking.then(() => stackContent(payload, content));
    stacking = shown.catch(() => undefined);
    await shown;
  }
}

async function stackContent(payload: ReceivedPush, content: NotificationContent): Promise<void> {
  // The same push may have been shown while this one's content was on its way.
  if (await isRepeated(payload)) {
    return;
  }
  const { contentType, contentId, chatId, groupId, parentId } = payload;
  const tag = chatId || groupId || parentId || contentId;
  const previous = (await findShown(tag)).find((data) => data.contentType === contentType);
  const count = (previous?.count ?? 0) + 1;
  const data = {
    channelId: groupId || chatId || parentId,
    contentId,
    parentId: content.parent_id ?? undefined,
    contentType,
    verbs: payload.verbs,
    count,
  };
  await showNotification(describeContent(payload, content, count), tag, data, payload);
}

/** What the notifications under a tag, or all of them, are about. */
async function findShown(tag: string | undefined): Promise<NotificationData[]> {
  const notifications = await self.registration.getNotifications({ tag });
  return notifications.map(({ data }) => (data ?? {}) as NotificationData);
}
