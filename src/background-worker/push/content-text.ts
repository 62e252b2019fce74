import { pushText } from '../push-texts/push-text';
import { cutText } from './cut-text';
import { titleWithoutContent } from './direct-text';
import { type NotificationContent } from './fetch-content';
import { type PushPayload } from './push-payload';
import { type NotificationText } from './show-notification';

const TITLE_LIMIT = 40;
const BODY_LIMIT = 80;

type Facts = {
  verbs?: string;
  author: string;
  /** The chat or group; in a private chat its other member. */
  name: string;
  isPrivate: boolean;
  count: number;
};

const titles: Partial<Record<string, (facts: Facts) => string>> = {
  message: ({ verbs, author, name, isPrivate, count }) => {
    if (verbs === 'quoted' || verbs === 'mentioned') {
      return `${pushText(`message.${verbs}`)} ${author}`;
    }
    if (isPrivate) {
      return count > 1 ? `${count} ${pushText('message.single.stacked', count)} ${author}` : author;
    }
    return count > 1 ? `${count} ${pushText('message.group.stacked', count)} ${name}` : `${author} @ ${name}`;
  },
  post: ({ name }) => `${pushText('post.title')} ${name}:`,
  comment: ({ name, count }) =>
    count > 1
      ? `${count} ${pushText('post.comment.stacked', count)} "${name}"`
      : `${pushText('post.comment.title')} "${name}"`,
  task: ({ verbs, author }) => {
    const title = `${pushText('task.title')} ${author}`;
    return verbs === 'edit' ? `${title} ${pushText('task.edited.title')}` : title;
  },
  'task-comment': ({ count }) =>
    count > 1 ? `${count} ${pushText('task.comment.stacked', count)}` : pushText('task.comment.title'),
  'calendar-event': ({ author }) => `${pushText('calendar.created.title')} ${author}`,
};

/** The text of a notification that stands for `count` pushes, the last of which brought this content. */
export function describeContent(
  { contentType, verbs }: Pick<PushPayload, 'contentType' | 'verbs'>,
  content: NotificationContent,
  count: number,
): NotificationText {
  const isPrivate = content.channel_type === 'privatechat';
  const author = content.author_name ?? 'Default';
  const name = isPrivate ? author : (content.channel_name ?? 'Default');
  const title =
    titleWithoutContent({ contentType, verbs }) ??
    titles[contentType]?.({ verbs, author, name, isPrivate, count }) ??
    '';
  const hasAuthorInBody =
    contentType === 'comment' ||
    contentType === 'task-comment' ||
    (contentType === 'message' && !isPrivate && count > 1);
  return {
    title: cutText(title, TITLE_LIMIT),
    body: describeBody(content, hasAuthorInBody ? `${author}: ` : ''),
  };
}

function describeBody({ attachments, body }: NotificationContent, prefix: string): string {
  const [attachment] = attachments ?? [];
  if (attachment) {
    return pushText(attachment.mime_type?.startsWith('image') ? 'attachment.image' : 'attachment.file');
  }
  return cutText(prefix + (body ?? 'New Content!'), BODY_LIMIT);
}
