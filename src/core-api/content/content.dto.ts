import { type AttachmentDTO } from '../attachment.dto';

export interface NewsfeedLastSeenDTO {
  last_seen_post_created_at: string;
}

/** What a push notification tells of the content that it refers to. */
export interface NotificationContentDTO {
  channel_type?: string;
  /** The group or the chat. */
  channel_name?: string;
  author_name: string;
  body: string;
  attachments: AttachmentDTO[];
  /** The post or task of a comment. */
  parent_id?: string;
}
