import { type ActivityDTO } from '@kavo/core-api/activities/activities.dto';
import { findKey } from '../find-key';
import { readDate, readId, readOptionalText, readText } from '../read-field';
import { type Activity, type ActivityTopicType, type ActivityType } from './activity';

const activityTypes: Record<ActivityType, ActivityDTO['activity_type']> = {
  post_updated: 'POST_UPDATED',
  post_deleted: 'POST_DELETED',
  post_liked: 'POST_RECEIVED_REACTION',
  post_comment_created: 'POST_COMMENT_CREATED',
  post_comment_deleted: 'POST_COMMENT_DELETED',
  task_recipient_finished: 'RECIPIENT_TASK_FINISHED',
  task_updated: 'TASK_UPDATED',
  task_finished: 'TASK_FINISHED',
  task_deleted: 'TASK_DELETED',
  task_recipient_added: 'TASK_RECIPIENT_ADDED',
  task_recipient_removed: 'TASK_RECIPIENT_REMOVED',
  message_user_mentioned: 'CHAT_USER_MENTIONED',
  task_comment_created: 'TASK_COMMENT_CREATED',
  task_comment_deleted: 'TASK_COMMENT_DELETED',
};

const topicTypes: Record<ActivityTopicType, ActivityDTO['topic_type']> = {
  post_author: 'POST_AUTHOR',
  post_commentator: 'POST_COMMENTATOR',
  post_liked: 'POST_REACTING_USER',
  task_author: 'TASK_AUTHOR',
  task_recipient: 'TASK_RECIPIENT',
  task_recipient_added: 'TASK_RECIPIENT_ADDED',
  task_recipient_removed: 'TASK_RECIPIENT_REMOVED',
  personal_user_topic: 'PERSONAL_USER_TOPIC',
  message_user_mentioned: 'CHAT_MESSAGE_USER_MENTIONED',
};

export function fromActivityDto(dto: ActivityDTO): Activity {
  return {
    id: readId(dto.id),
    authorId: readText(dto.author_id),
    activityType: toActivityType(dto.activity_type),
    topicType: toActivityTopicType(dto.topic_type),
    entityId: dto.entity_id,
    entityContent: readOptionalText(dto.entity_content),
    createdAt: readDate(dto.created_at),
    receivedAt: dto.new_activity ? new Date() : undefined,
    parentId: dto.parent_id,
    parentContent: readOptionalText(dto.parent_content),
    isNew: dto.new_activity,
  };
}

export function toActivityType(type: string): ActivityType | undefined {
  return findKey(activityTypes, type);
}

export function toActivityTopicType(type: string): ActivityTopicType | undefined {
  return findKey(topicTypes, type);
}
