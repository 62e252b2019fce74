export type ActivityType =
  | 'post_updated'
  | 'post_deleted'
  | 'post_liked'
  | 'post_comment_created'
  | 'post_comment_deleted'
  | 'task_recipient_finished'
  | 'task_updated'
  | 'task_finished'
  | 'task_deleted'
  | 'task_recipient_added'
  | 'task_recipient_removed'
  | 'message_user_mentioned'
  | 'task_comment_created'
  | 'task_comment_deleted';

/** Why the signed-in user is told. */
export type ActivityTopicType =
  | 'post_author'
  | 'post_commentator'
  | 'post_liked'
  | 'task_author'
  | 'task_recipient'
  | 'task_recipient_added'
  | 'task_recipient_removed'
  | 'personal_user_topic'
  | 'message_user_mentioned';

/** Something that another user did and that concerns the signed-in user. */
export interface Activity {
  id: string;
  authorId: string;
  /** Missing, like the topic, for a kind that this client does not know. */
  activityType?: ActivityType;
  topicType?: ActivityTopicType;
  /** The post or task that the activity is about. */
  entityId: string;
  /** The comment, title or message. */
  entityContent?: string | null;
  createdAt: Date;
  /** When the client took in an activity that was new then. */
  receivedAt?: Date;
  /** The group of a post, the task of a comment or the chat of a mention. */
  parentId?: string | null;
  parentContent?: string | null;
  /** Whether the signed-in user has not seen it yet. */
  isNew: boolean;
}
