import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Asked, takeAnswer } from '@kavo/model/answers';
import { type Chat, type ChatMember } from '@kavo/model/chats/chat';
import { type ChatMessage, toQuotedMessage } from '@kavo/model/chats/chat-message';
import { mergeMessages, messagesBetween, newestNumber } from '@kavo/model/chats/held-messages';
import { pendingChatMessage } from '@kavo/model/chats/pending-chat-message';
import { type SubmittedMessage } from './submitted-message';

/** A chat whose latest message and place in the list go by the messages that are held. */
export function withMessages(chat: Chat, chatMessages: ChatMessage[]): Chat {
  const latestMessage = chatMessages.at(-1);
  return {
    ...chat,
    chatMessages,
    latestMessage,
    updatedAtForSort: latestMessage?.createdAt ?? Date.parse(chat.updatedAt),
  };
}

/** Shows a message until the server has it. One that is shown already stays as it is. */
export function submitMessage(
  chat: Chat,
  { body, quotedMessageId, actorId, ...message }: SubmittedMessage,
): Chat {
  if (chat.chatMessages.some(({ clientMessageId }) => clientMessageId === message.clientMessageId)) {
    return chat;
  }
  const quoted = chat.chatMessages.find(({ id }) => id === quotedMessageId);
  // A clock that is slow would put it on an earlier day, and the chat down the list.
  const sentAt = Math.max(message.timestamp, chat.latestMessage?.createdAt ?? 0);
  const pending = pendingChatMessage({
    chatId: message.chatId,
    clientMessageId: message.clientMessageId,
    attachments: message.attachments,
    mentions: message.mentions,
    rawBody: body,
    authorId: actorId,
    createdAt: sentAt,
    updatedAt: sentAt,
    reactions: [],
    quotedMessage: quoted ? toQuotedMessage(quoted) : null,
  });
  return withMessages(chat, [...chat.chatMessages, pending]);
}

/**
 * Takes in what the server was asked for. It may tell of a new message before the live channel does, and then that one
 * is counted here.
 */
export function receivePage(chat: Chat, items: ChatMessage[], asked: Asked<ChatMessage>): Chat {
  const chatMessages = mergeMessages(chat.chatMessages, items, asked);
  return chatMessages === chat.chatMessages ? chat : countMessages(chat, chatMessages);
}

/** A new message comes up to three times: live, as the answer to its author and with a page. Only the first counts. */
export function receiveMessage(chat: Chat, message: ChatMessage): Chat {
  const chatMessages = mergeMessages(chat.chatMessages, [message]);
  if (chatMessages === chat.chatMessages) {
    return chat;
  }
  const counted = countMessages(chat, chatMessages);
  // One that this page has sent is held already. Whoever writes on another device has looked at the chat there, unless the
  // message had to wait for the network: then the next list tells.
  if (message.authorId === currentActor.id && chatMessages.length > chat.chatMessages.length) {
    const isReadAssumed = counted.isReadAssumed || counted.unreadCount > 0;
    return { ...counted, unreadCount: 0, isReadAssumed, isArchived: false };
  }
  return (message.sequenceNumber ?? 0) > newestNumber(chat.chatMessages)
    ? { ...counted, isArchived: false }
    : counted;
}

/** The signed-in user has seen the messages up to this number, here or on another device. */
export function seeMessages(chat: Chat, number: number): Chat {
  const seen = { ...chat, seenUpTo: Math.max(number, chat.seenUpTo ?? 0) };
  return {
    ...seen,
    unreadCount: Math.min(chat.unreadCount, countNews(chat.chatMessages, 0, seen)),
    isReadAssumed: chat.isReadAssumed && seen.seenUpTo < newestNumber(chat.chatMessages),
  };
}

/** Where the unread messages begin. Own ones among them are not counted. */
export function firstUnread({ chatMessages, unreadCount }: Chat): number {
  return chatMessages.reduceRight(
    (first, { authorId, sequenceNumber = 0 }) =>
      authorId === currentActor.id && sequenceNumber >= first ? first - 1 : first,
    newestNumber(chatMessages) - unreadCount + 1,
  );
}

/** A chat as the server lists it, with its latest message. */
export function renewChat(
  held: Chat,
  listed: Chat,
  asked: Partial<Chat> | undefined,
  askedMessages: Asked<ChatMessage>,
): Chat {
  const counted = newestNumber(listed.chatMessages);
  const chatMessages = mergeMessages(held.chatMessages, listed.chatMessages, askedMessages);
  // The server may not have heard yet what was seen here.
  const unreadCount = Math.min(listed.unreadCount, countNews(chatMessages, 0, held, counted));
  return withMessages(
    {
      ...takeAnswer(held, listed, asked),
      // Some servers also count what one writes after that.
      seenUpTo: listed.unreadCount === 0 ? Math.max(counted, held.seenUpTo ?? 0) : held.seenUpTo,
      unreadCount: unreadCount + countNews(chatMessages, counted, held),
      isReadAssumed: false,
    },
    chatMessages,
  );
}

/**
 * The members after an own change, for the live channel may be down. Those of whom it has told since they were asked for
 * are newer.
 */
export function takeMembers(
  now: readonly ChatMember[],
  answer: readonly ChatMember[],
  asked: readonly ChatMember[],
): ChatMember[] {
  const [held, former] = [now, asked].map(
    (members) => new Map(members.map((member) => [member.memberId, member])),
  );
  const isUntold = ({ memberId }: ChatMember) => held?.get(memberId) === former?.get(memberId);
  return [...now.filter((member) => !isUntold(member)), ...answer.filter(isUntold)];
}

/** What is older than a held message is counted with it, also what has yet to come. */
function countMessages(chat: Chat, chatMessages: ChatMessage[]): Chat {
  const counted = newestNumber(chat.chatMessages) || (chatMessages[0]?.sequenceNumber ?? 1) - 1;
  return {
    ...withMessages(chat, chatMessages),
    unreadCount: chat.unreadCount + countNews(chatMessages, counted, chat),
  };
}

/** What others have written between two numbers, as far as the signed-in user has not seen it. */
function countNews(
  messages: ChatMessage[],
  after: number,
  { seenUpTo = 0 }: Chat,
  last = newestNumber(messages),
): number {
  const seen = Math.max(after, seenUpTo);
  const own = messagesBetween(messages, seen + 1, last).filter(
    ({ authorId }) => authorId === currentActor.id,
  );
  return Math.max(last - seen - own.length, 0);
}
