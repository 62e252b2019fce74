import { type ActivityDTO } from '@kavo/core-api/activities/activities.dto';

/** Our names for what others do, by those of the server. */
export const activityTypes = {
  POST_UPDATED: 'post_updated',
  POST_DELETED: 'post_deleted',
  POST_RECEIVED_REACTION: 'post_liked',
  POST_COMMENT_CREATED: 'post_comment_created',
  POST_COMMENT_DELETED: 'post_comment_deleted',
  RECIPIENT_TASK_FINISHED: 'task_recipient_finished',
  TASK_UPDATED: 'task_updated',
  TASK_FINISHED: 'task_finished',
  TASK_DELETED: 'task_deleted',
  TASK_RECIPIENT_ADDED: 'task_recipient_added',
  TASK_RECIPIENT_REMOVED: 'task_recipient_removed',
  CHAT_USER_MENTIONED: 'message_user_mentioned',
  TASK_COMMENT_CREATED: 'task_comment_created',
  TASK_COMMENT_DELETED: 'task_comment_deleted',
} as const satisfies Record<ActivityDTO['activity_type'], string>;

/** Our names for the reasons why the signed-in user is told. */
export const topicTypes = {
  POST_AUTHOR: 'post_author',
  POST_COMMENTATOR: 'post_commentator',
  POST_REACTING_USER: 'post_liked',
  TASK_AUTHOR: 'task_author',
  TASK_RECIPIENT: 'task_recipient',
  TASK_RECIPIENT_ADDED: 'task_recipient_added',
  TASK_RECIPIENT_REMOVED: 'task_recipient_removed',
  PERSONAL_USER_TOPIC: 'personal_user_topic',
  CHAT_MESSAGE_USER_MENTIONED: 'message_user_mentioned',
} as const satisfies Record<ActivityDTO['topic_type'], string>;

export type ActivityType = (typeof activityTypes)[keyof typeof activityTypes];
export type ActivityTopicType = (typeof topicTypes)[keyof typeof topicTypes];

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
