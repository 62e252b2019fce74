import { type CursorDTO } from '../cursor.dto';

export interface ActivityDTO {
  id: string;
  /** Who acted. */
  author_id: string;
  activity_type:
    | 'POST_UPDATED'
    | 'POST_DELETED'
    | 'POST_RECEIVED_REACTION'
    | 'POST_COMMENT_CREATED'
    | 'POST_COMMENT_DELETED'
    | 'RECIPIENT_TASK_FINISHED'
    | 'TASK_UPDATED'
    | 'TASK_FINISHED'
    | 'TASK_DELETED'
    | 'TASK_RECIPIENT_ADDED'
    | 'TASK_RECIPIENT_REMOVED'
    | 'CHAT_USER_MENTIONED'
    | 'TASK_COMMENT_CREATED'
    | 'TASK_COMMENT_DELETED';
  /** Why the signed-in user is told. */
  topic_type:
    | 'POST_AUTHOR'
    | 'POST_COMMENTATOR'
    | 'POST_REACTING_USER'
    | 'TASK_AUTHOR'
    | 'TASK_RECIPIENT'
    | 'TASK_RECIPIENT_ADDED'
    | 'TASK_RECIPIENT_REMOVED'
    | 'PERSONAL_USER_TOPIC'
    | 'CHAT_MESSAGE_USER_MENTIONED';
  entity_id: string;
  entity_content?: string;
  created_at: string;
  /** Whether the user has not seen it yet. */
  new_activity: boolean;
  /** The group of a post, the task of a comment or the chat of a mention. */
  parent_id?: string;
  parent_content?: string;
}

export interface ActivitiesPageDTO {
  activities: ActivityDTO[];
  cursor: CursorDTO;
  unread: boolean;
}

export interface ActivitiesLastSeenDTO {
  timestamp: string;
}
