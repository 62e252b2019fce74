import { type NotificationContentDTO } from '../../src/core-api/content/content.dto';

/** Whom a piece of content belongs to: a chat, a group or a task. Tasks and events stand for themselves. */
export type NotificationContent = NotificationContentDTO & { owner?: string };

export const earlyShiftChat = 'c0000000-0000-4000-8000-000000000001';
export const warehouseGroup = 'd0000000-0000-4000-8000-000000000001';

const inChat = { owner: earlyShiftChat, channel_type: 'groupchat', channel_name: 'Early shift' };
const inGroup = { owner: warehouseGroup, channel_name: 'Warehouse' };

/** What push messages may be about, by the id of the content. */
export const notificationContents: Record<string, NotificationContent> = {
  'message-1': { ...inChat, author_name: 'Ben Okafor', body: 'Gate 4 is closed today', attachments: [] },
  'message-2': { ...inChat, author_name: 'Deniz Öztürk', body: 'Gate 2 then?', attachments: [] },
  'post-1': { ...inGroup, author_name: 'Carla Jensen', body: 'New safety shoes', attachments: [] },
  'comment-1': {
    ...{ ...inGroup, author_name: 'Emil Novák', body: 'Which sizes?', attachments: [] },
    parent_id: 'post-1',
  },
  'task-1': { author_name: 'Ada Byron', body: 'Count the pallets', attachments: [] },
  'task-comment-1': {
    ...{ owner: 'task-1', author_name: 'Ben Okafor', body: '412 so far', attachments: [] },
    parent_id: 'task-1',
  },
  'event-1': { author_name: 'Ada Byron', body: 'Summer party', attachments: [] },
};
