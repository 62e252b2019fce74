import { type ActivityTopicType, type ActivityType } from '@kavo/model/activities/activity';
import { type ActivityItem } from '@kavo/store/activities/activities.facade';
import { type TextKey } from '@kavo/translations/text-key';

/** By how many people did the same. */
type Sentence = [one: TextKey, two?: TextKey, many?: TextKey];

const forms = <Group extends string>(group: Group) =>
  [`${group}.one`, `${group}.two`, `${group}.many`] as const;

const sentences: Partial<Record<ActivityType, Sentence | Partial<Record<ActivityTopicType, Sentence>>>> = {
  post_deleted: ['ACTIVITIES.type.post.deleted.one'],
  post_liked: [...forms('ACTIVITIES.type.post.reacted')],
  post_updated: [...forms('ACTIVITIES.type.post.updated')],
  post_comment_created: {
    post_author: [...forms('ACTIVITIES.type.post.comment.self')],
    post_commentator: [...forms('ACTIVITIES.type.post.comment.other')],
    post_liked: [...forms('ACTIVITIES.type.post.comment.reacted')],
  },
  post_comment_deleted: ['ACTIVITIES.type.post.comment.deleted'],
  task_recipient_finished: [...forms('ACTIVITIES.type.task.finished')],
  task_finished: [...forms('ACTIVITIES.type.task.finished')],
  task_deleted: ['ACTIVITIES.type.task.deleted.one'],
  task_updated: ['ACTIVITIES.type.task.updated.one'],
  task_recipient_removed: ['ACTIVITIES.type.task.recipient.removed'],
  task_recipient_added: ['ACTIVITIES.type.task.recipient.added'],
  message_user_mentioned: ['ACTIVITIES.type.message.user.mentioned'],
  task_comment_created: {
    task_author: [...forms('ACTIVITIES.type.task.comment.self')],
    task_recipient: [...forms('ACTIVITIES.type.task.comment.other')],
  },
  task_comment_deleted: ['ACTIVITIES.type.task.comment.deleted'],
};

/** How what these people did is told; where there is no text for several of them, the latest one stands for all. */
export function sentenceOf({ activityType, topicType }: ActivityItem, people: number): TextKey | undefined {
  const found = activityType && sentences[activityType];
  const sentence = Array.isArray(found) ? found : topicType && found?.[topicType];
  return sentence && (sentence[Math.min(people, 3) - 1] ?? sentence[0]);
}

/** Where a tap leads, as segments of the address. Of a task its page finds out whether one got it or handed it out. */
export function pathOf({ activityType, entityId, parentId }: ActivityItem): string[] | undefined {
  switch (activityType) {
    case 'post_liked':
    case 'post_updated':
      return ['groups', parentId ?? '', 'post', entityId];
    case 'post_comment_created':
    case 'post_comment_deleted':
      return ['groups', parentId ?? '', 'post', entityId, 'comments'];
    case 'task_recipient_added':
    case 'task_updated':
      return ['tasks', 'actor', entityId];
    case 'task_recipient_finished':
    case 'task_finished':
      return ['tasks', 'shared', entityId];
    case 'task_comment_created':
    case 'task_comment_deleted':
      return ['tasks', 'shared', parentId ?? ''];
    case 'message_user_mentioned':
      return ['messages', parentId ?? ''];
    default:
      return activityType && [activityType.startsWith('post_') ? 'groups' : 'tasks/actor'];
  }
}
