import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { nameOf } from '../paging';
import { notificationContents } from './content.demo';

/** What push messages are about. */
export class Content {
  constructor(private readonly company: Company) {}

  /** The owner is the chat or group that it belongs to. */
  notification(id: string, ownerId: string | null): NotificationContentDTO {
    const content = notificationContents[id];
    refuseUnless(content?.owner === ownerId, 404, `There is no content ${id}`);
    const { owner: _, ...shown } = content;
    return shown;
  }

  /** Something that a person wrote. */
  by(authorId: string, body: string, attachments: AttachmentDTO[]): NotificationContentDTO {
    return { author_name: nameOf(this.company.users.get(authorId)), body, attachments };
  }
}
