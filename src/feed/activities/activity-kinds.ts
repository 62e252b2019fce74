import { type ActivityTopicType, type ActivityType } from '@kavo/model/activities/activity';
import { type ActivityGroupRow, type ActivityItem } from '@kavo/store/activities/activities.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { type IconName } from '@kavo/ui/icon/icon.component';

/** For one, two and more people who did the same; where there is no text for several, the latest stands for all. */
type Sentence = TextKey[];
type Page = (activity: ActivityItem) => (string | null | undefined)[];

export interface ActivityKind {
  /** The small mark at the picture of whoever did it. */
  icon: IconName;
  /** Where a tap leads, as segments of the address. */
  page: Page;
  /** It may go by the reason why one is told; then it has words for each that there can be. */
  text: Sentence | Partial<Record<ActivityTopicType, Sentence>>;
}

type PostReason = Extract<ActivityTopicType, `post_${string}`>;
type TaskReason = Exclude<
  Extract<ActivityTopicType, `task_${string}`>,
  'task_recipient_added' | 'task_recipient_removed'
>;

const forms = <Group extends string>(group: Group) => [
  `${group}.one` as const,
  `${group}.two` as const,
  `${group}.many` as const,
];

const post: Page = ({ parentId, entityId }) => ['groups', parentId, 'post', entityId];
const comments: Page = (activity) => [...post(activity), 'comments'];
const chat: Page = ({ parentId }) => ['messages', parentId];
// Of a task its page finds out whether one got it or handed it out.
const ownTask: Page = ({ entityId }) => ['tasks', 'actor', entityId];
const sharedTask: Page = ({ entityId }) => ['tasks', 'shared', entityId];
const commented: Page = ({ parentId }) => ['tasks', 'shared', parentId];
const groups: Page = () => ['groups'];
const tasks: Page = () => ['tasks', 'actor'];

const kinds: Record<ActivityType, ActivityKind> = {
  post_updated: { icon: 'edit', page: post, text: forms('ACTIVITIES.type.post.updated') },
  post_deleted: { icon: 'delete', page: groups, text: ['ACTIVITIES.type.post.deleted.one'] },
  post_liked: { icon: 'thumb_up', page: post, text: forms('ACTIVITIES.type.post.reacted') },
  post_comment_created: {
    icon: 'forum',
    page: comments,
    text: {
      post_author: forms('ACTIVITIES.type.post.comment.self'),
      post_commentator: forms('ACTIVITIES.type.post.comment.other'),
      post_liked: forms('ACTIVITIES.type.post.comment.reacted'),
    } satisfies Record<PostReason, Sentence>,
  },
  post_comment_deleted: { icon: 'delete', page: comments, text: ['ACTIVITIES.type.post.comment.deleted'] },
  task_recipient_finished: { icon: 'check', page: sharedTask, text: forms('ACTIVITIES.type.task.finished') },
  task_updated: { icon: 'edit', page: ownTask, text: ['ACTIVITIES.type.task.updated.one'] },
  task_finished: { icon: 'check', page: sharedTask, text: forms('ACTIVITIES.type.task.finished') },
  task_deleted: { icon: 'delete', page: tasks, text: ['ACTIVITIES.type.task.deleted.one'] },
  task_recipient_added: { icon: 'person_add', page: ownTask, text: ['ACTIVITIES.type.task.recipient.added'] },
  task_recipient_removed: { icon: 'edit', page: tasks, text: ['ACTIVITIES.type.task.recipient.removed'] },
  message_user_mentioned: {
    icon: 'alternate_email',
    page: chat,
    text: ['ACTIVITIES.type.message.user.mentioned'],
  },
  task_comment_created: {
    icon: 'forum',
    page: commented,
    text: {
      task_author: forms('ACTIVITIES.type.task.comment.self'),
      task_recipient: forms('ACTIVITIES.type.task.comment.other'),
    } satisfies Record<TaskReason, Sentence>,
  },
  task_comment_deleted: { icon: 'delete', page: commented, text: ['ACTIVITIES.type.task.comment.deleted'] },
};

/** None for what only a newer release knows: the server may tell of it, and the last visit may have stored it. */
export const kindOf = ({ activityType }: Pick<ActivityItem, 'activityType'>): ActivityKind | undefined =>
  activityType && kinds[activityType];

/** How it is told that so many people did it. */
export function textOf(
  { text }: ActivityKind,
  { topicType }: ActivityItem,
  people: number,
): TextKey | undefined {
  const sentence = Array.isArray(text) ? text : topicType && text[topicType];
  return sentence && (sentence[Math.min(people, 3) - 1] ?? sentence[0]);
}

const isHeader = ([first]: ActivityGroupRow) => !!first && 'header' in first;

/** Without what has no kind or no words, and without the headers that stand above nothing else. */
export function knownRows(rows: ActivityGroupRow[]): ActivityGroupRow[] {
  const isKnown = (activity: ActivityItem) => {
    const kind = kindOf(activity);
    return !!kind && !!textOf(kind, activity, 1);
  };
  const known = rows.filter(([first]) => first && ('header' in first || isKnown(first)));
  return known.filter((row, index) => !isHeader(row) || !isHeader(known[index + 1] ?? row));
}
