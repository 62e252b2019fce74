import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { refuseUnless } from '../../http/answer';
import { notificationContents } from './content.demo';

/** What push messages are about. */
export class Content {
  /** The owner is the chat, group or task that it belongs to. Tasks and events stand for themselves. */
  notification(id: string, ownerId?: string | null): NotificationContentDTO {
    const content = notificationContents[id];
    refuseUnless(content && content.owner === (ownerId ?? undefined), 404, `There is no content ${id}`);
    const { owner: _, ...shown } = content;
    return shown;
  }
}
