import { pushText } from '../push-texts/push-text';
import { contentKinds } from './content-kinds';
import { cutText } from './cut-text';
import { titleWithoutContent } from './direct-text';
import { type NotificationContent } from './fetch-content';
import { type PushPayload } from './push-payload';
import { type NotificationText } from './show-notification';

const TITLE_LIMIT = 40;
const BODY_LIMIT = 80;

/** The text of a notification that stands for `count` pushes, the last of which brought this content. */
export function describeContent(
  { contentType, verbs }: Pick<PushPayload, 'contentType' | 'verbs'>,
  content: NotificationContent,
  count: number,
): NotificationText {
  const isPrivate = content.channel_type === 'privatechat';
  const author = content.author_name ?? 'Default';
  const name = isPrivate ? author : (content.channel_name ?? 'Default');
  const facts = { verbs, author, name, isPrivate, count };
  const kind = contentKinds.get(contentType);
  const title = titleWithoutContent({ contentType, verbs }) ?? kind?.title(facts) ?? '';
  return {
    title: cutText(title, TITLE_LIMIT),
    body: describeBody(content, kind?.hasAuthorInBody?.(facts) ? `${author}: ` : ''),
  };
}

function describeBody({ attachments, body }: NotificationContent, prefix: string): string {
  const [attachment] = attachments ?? [];
  if (attachment) {
    return pushText(attachment.mime_type?.startsWith('image') ? 'attachment.image' : 'attachment.file');
  }
  return cutText(prefix + (body ?? 'New Content!'), BODY_LIMIT);
}
