import { type Asked, takeAnswer } from '../answers';
import { actorReaction, addActorReaction } from '../reaction-changes';
import { type ChatMessage } from './chat-message';
import { CHAT_PAGE_SIZE } from './chat-paging';

/*
 * The messages held of one chat: those that the server has numbered, in rising order and each once, then the pending
 * ones as they were sent. Consecutive messages differ by 1, so a jump of the numbers means that some are not held.
 */
type Held = readonly ChatMessage[];

/**
 * Takes in what the server sent, whatever the order of its answers. `asked` are the messages that were held when it was
 * asked. A message replaces its pending copy.
 */
export function mergeMessages(
  held: ChatMessage[],
  loaded: Held,
  asked: Asked<ChatMessage> = {},
): ChatMessage[] {
  if (loaded.length === 0) {
    return held;
  }
  const numbers = loaded.map(numberOf);
  const start = placeOf(held, Math.min(...numbers));
  const end = placeOf(held, Math.max(...numbers) + 1);
  const byNumber = new Map(held.slice(start, end).map((message) => [numberOf(message), message]));
  const pending = new Map(
    held.filter((message) => message.pending).map((message) => [message.clientMessageId, message]),
  );
  for (const message of loaded) {
    const number = numberOf(message);
    const former = byNumber.get(number);
    const copy = pending.get(message.clientMessageId);
    byNumber.set(number, former ? takeAnswer(former, message, asked[message.id]) : confirm(message, copy));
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

/** Whoever has reacted to a message on its way sees that until the server knows of it. */
function confirm(message: ChatMessage, copy?: ChatMessage): ChatMessage {
  const reaction = actorReaction(copy?.reactions ?? []);
  return reaction ? { ...message, reactions: addActorReaction(message.reactions, reaction) } : message;
}
