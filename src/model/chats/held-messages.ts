import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type ChatMessage } from './chat-message';
import { CHAT_PAGE_SIZE } from './chat-paging';

/*
 * The messages held of one chat: those that the server has numbered, in rising order and each once, then the pending
 * ones as they were sent. Consecutive messages differ by 1, so a jump of the numbers means that some are not held.
 */
type Held = readonly ChatMessage[];

/** What else may change of a message after it was sent. */
const CHANGEABLE = ['body', 'mentions', 'attachments', 'quotedMessage'] as const;

/**
 * Takes in what the server sent, whatever the order of its answers. `asked` are the messages that were held when it was
 * asked: what has changed here since then is newer than the answer. A message replaces its pending copy.
 */
export function mergeMessages(held: ChatMessage[], loaded: Held, asked: Held = held): ChatMessage[] {
  if (loaded.length === 0) {
    return held;
  }
  const numbers = loaded.map(numberOf);
  const start = placeOf(held, Math.min(...numbers));
  const end = placeOf(held, Math.max(...numbers) + 1);
  const byNumber = new Map(held.slice(start, end).map((message) => [numberOf(message), message]));
  for (const message of loaded) {
    const number = numberOf(message);
    const former = byNumber.get(number);
    byNumber.set(number, former ? renew(former, message, former !== findMessage(asked, number)) : message);
  }
  const arrived = new Set(loaded.map(({ clientMessageId }) => clientMessageId));
  const merged = [
    ...held.slice(0, start),
    ...[...byNumber.values()].sort((one, other) => numberOf(one) - numberOf(other)),
    ...held.slice(end).filter(({ pending, clientMessageId }) => !pending || !arrived.has(clientMessageId)),
  ];
  const isUnchanged =
    merged.length === held.length && merged.every((message, index) => message === held[index]);
  return isUnchanged ? held : merged;
}

/** The newest messages before a number, as far back as they are held without a gap, up to a page. */
export function storedPage(
  held: Held,
  before = newestNumber(held) + 1,
  size = CHAT_PAGE_SIZE,
): ChatMessage[] {
  const end = placeOf(held, before);
  let start = end;
  while (end - start < size && held[start - 1]?.sequenceNumber === before - 1 - (end - start)) {
    start--;
  }
  return held.slice(start, end);
}

/** How far messages are held without a gap from a number on, or nothing when that is up to the newest one. */
export function endOfRun(held: Held, number: number): number | null {
  let next = placeOf(held, number + 1);
  while (held[next]?.sequenceNumber === number + 1) {
    next++;
    number++;
  }
  return held[next]?.sequenceNumber === undefined ? null : number;
}

/** Those from one number to another one. Without an end, the pending ones follow. */
export function messagesBetween(held: Held, first: number, last: number | null): ChatMessage[] {
  return held.slice(placeOf(held, first), last === null ? undefined : placeOf(held, last + 1));
}

export function findMessage(held: Held, number: number): ChatMessage | undefined {
  const message = held[placeOf(held, number)];
  return message?.sequenceNumber === number ? message : undefined;
}

/** 0 when the server has numbered none. */
export function newestNumber(held: Held): number {
  return held[placeOf(held, Infinity) - 1]?.sequenceNumber ?? 0;
}

/** Where the first message stands whose number is not lower; pending ones count as higher than any. */
function placeOf(held: Held, number: number): number {
  let start = 0;
  let end = held.length;
  while (start < end) {
    const middle = (start + end) >> 1;
    if (numberOf(held[middle]) < number) {
      start = middle + 1;
    } else {
      end = middle;
    }
  }
  return start;
}

const numberOf = (message: ChatMessage | undefined) => message?.sequenceNumber ?? Infinity;

/** The former message itself when nothing has changed, so that it is not drawn again. */
function renew(former: ChatMessage, message: ChatMessage, isFormerNewer: boolean): ChatMessage {
  // Nothing undoes a deletion or the recognition of a language.
  const deleted = former.deleted || message.deleted;
  const language = message.language ?? former.language;
  const reactions = isFormerNewer ? former.reactions : message.reactions;
  const isUnchanged =
    deleted === former.deleted &&
    language === former.language &&
    deepEqual(reactions, former.reactions) &&
    CHANGEABLE.every((field) => deepEqual(message[field], former[field]));
  return isUnchanged ? former : { ...message, deleted, language, reactions, translation: former.translation };
}
