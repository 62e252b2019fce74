/*
 * Puts the latest message of a chat into one line of text. A missing or deleted message is
 * answered first; otherwise the text is found and the author put in front where needed. Both
 * services are passed in, so no injection context is required.
 */
import { type MentionsService } from '@kavo/content/mentions/mentions.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type AttachmentTag } from '@kavo/model/attachments/attachment';
import { type Chat } from '@kavo/model/chats/chat';
import { type User, isNormalUser } from '@kavo/model/users/user';
import { type TextKey } from '@kavo/translations/text-key';
import { type TextService } from '@kavo/translations/text.service';

const KINDS: Record<AttachmentTag, TextKey> = {
  Image: 'CHAT.previewTextImage',
  Video: 'CHAT.previewTextVideo',
  Document: 'CHAT.previewTextFile',
  PDF: 'CHAT.previewTextFile',
};

/** A line that says what was written last, and by whom where that could be unclear. */
export function previewOf(
  { latestMessage: message, isPrivate }: Chat,
  author: User | null | undefined,
  { texts, mentions }: { texts: TextService; mentions: MentionsService },
): string {
  if (!message) {
    return texts.get('INBOX.noMessage');
  }
  if (message.deleted) {
    return texts.get('CHAT.feed.messageDeleted');
  }
  const [file] = message.attachments;
  const written = mentions.replaceMentionedUserIdsWithUsernames(message.body, message.mentions);
  // Written text wins over attachments, of which only the first is named; with neither, the text
  // is empty.
  const text = written || (file ? texts.get(KINDS[file.tag]) : '');
  // Tested before isPrivate, so the actor's own messages are marked in private chats too.
  if (message.authorId === currentActor.id) {
    return texts.get('INBOX.you') + text;
  }
  if (isPrivate || !author) {
    return text;
  }
  return `${isNormalUser(author) ? author.firstName : texts.get('USER.DELETED.name')}: ${text}`;
}
