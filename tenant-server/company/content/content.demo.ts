import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { demoId } from '../demo-id';

/** Whom a piece of content belongs to: a chat or a group. */
export type NotificationContent = NotificationContentDTO & { owner: string };

export const earlyShiftChat = demoId('early shift');
export const warehouseGroup = demoId('warehouse');

const attachments: [] = [];
const inChat = {
  owner: earlyShiftChat,
  channel_type: 'groupchat',
  channel_name: 'Early shift',
  attachments,
};
const inGroup = { owner: warehouseGroup, channel_name: 'Warehouse', attachments };

/** Messages, posts and comments that push messages may be about, by their ids. */
export const notificationContents: Record<string, NotificationContent> = {
  'message-1': { ...inChat, author_name: 'Ben Okafor', body: 'Gate 4 is closed today' },
  'message-2': { ...inChat, author_name: 'Deniz Öztürk', body: 'Gate 2 then?' },
  'post-1': { ...inGroup, author_name: 'Carla Jensen', body: 'New safety shoes' },
  'comment-1': { ...inGroup, parent_id: 'post-1', author_name: 'Emil Novák', body: 'Which sizes?' },
};
