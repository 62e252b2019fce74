import { type AttachmentDTO } from './attachment.dto';
import { type CursorDTO } from './cursor.dto';
import { type LanguageCoreApiModel } from './language.dto';
import { type ReactionCountDTO } from './reaction.dto';
import { type TranslationDTO } from './translation.dto';

/** A comment on a post or on a task. */
export interface CommentDTO {
  comment_id: string;
  client_content_id?: string | null;
  /** The comment that this one answers. */
  parent_message_id?: string | null;
  post_id?: string;
  task_id?: string;
  /** Of the post. */
  group_id?: string;
  author_id: string;
  created_at: string;
  sequence_number: number;
  body: string;
  reactions: ReactionCountDTO[];
  deleted?: boolean;
  language?: LanguageCoreApiModel | null;
  attachments: AttachmentDTO[];
}

export interface CommentsPageDTO {
  comments: CommentDTO[];
  cursor: CursorDTO;
}

export interface CommentTranslationDTO extends TranslationDTO {
  comment_id: string;
  translated_body?: string;
}
