import { type Attachment } from '../attachments/attachment';
import { type ReactionCount } from '../reactions';
import { type Translation } from '../translation';

/** A comment on a post or a task. */
export interface Comment {
  /** Until the server has taken the comment, its `clientMessageId`. */
  id: string;
  clientMessageId?: string;
  /** The comment that this one answers, or empty. */
  replyCommentId: string;
  /** The post or task. */
  parentId: string;
  /** The group of the post; comments on tasks have none. */
  groupId?: string;
  authorId: string;
  /** In milliseconds since 1970. */
  createdAt: number;
  /** The place in the thread; -1 while the comment is pending. */
  sequenceNumber: number;
  body: string;
  reactions: ReactionCount[];
  pending: boolean;
  deleted?: boolean;
  /** As the server detected it. */
  language?: string | null;
  translation: Translation;
  attachments: Attachment[];
}
