import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { isSameDay } from 'date-fns';

/** A message as it stands in the open chat. */
export interface ChatFeedItem extends ChatMessage {
  /** The last one of a run by the same author. */
  showUserAvatar?: true;
  /** The first one of such a run. */
  showUserName?: true;
  /** The first one of a day, but for the first one of all, which always shows its day. */
  hasSeparator?: true;
  /** It was sent or came in while the chat was open. */
  elementIsNew?: true;
}

interface Neighbours {
  before?: ChatMessage;
  after?: ChatMessage;
  isNew: boolean;
}

/**
 * Makes items of messages, the same ones as before where nothing has changed: of a long chat only what is new is to be
 * drawn.
 */
export function createFeedItems(): (
  messages: readonly ChatMessage[],
  newMessageIds: readonly string[],
) => ChatFeedItem[] {
  const made = new WeakMap<ChatMessage, Neighbours & { item: ChatFeedItem }>();

  return (messages, newMessageIds) => {
    const newIds = new Set(newMessageIds);
    return messages.map((message, index) => {
      const before = messages[index - 1];
      const after = messages[index + 1];
      const isNew = newIds.has(message.clientMessageId ?? message.id);
      const former = made.get(message);
      if (former && former.before === before && former.after === after && former.isNew === isNew) {
        return former.item;
      }
      const item = toFeedItem(message, { before, after, isNew });
      made.set(message, { before, after, isNew, item });
      return item;
    });
  };
}

function toFeedItem(message: ChatMessage, { before, after, isNew }: Neighbours): ChatFeedItem {
  return {
    ...message,
    ...(after?.authorId !== message.authorId && { showUserAvatar: true }),
    ...(before?.authorId !== message.authorId && { showUserName: true }),
    ...(before && !isSameDay(before.createdAt, message.createdAt) && { hasSeparator: true }),
    ...(isNew && { elementIsNew: true }),
  };
}
