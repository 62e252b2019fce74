/*
 * Checks the ordered list of a chat's held messages: merging the server's answers into it and
 * reading stretches from it. Ids are joined to one text, so order, gaps and duplicates show at a
 * glance. Where the same array must come back, toBe compares the identity instead.
 */
import { type ChatMessage } from './chat-message';
import { endOfRun, mergeMessages, messagesBetween, newestNumber, storedPage } from './held-messages';

/**
 * Number, id and client id go together: numbered(3) is m3 with x3, and so confirms pending('x3').
 * The times are all 0, so the order can come from the numbers alone.
 */
const numbered = (sequenceNumber: number, more: Partial<ChatMessage> = {}): ChatMessage => ({
  id: `m${sequenceNumber}`,
  chatId: 'c',
  authorId: 'u',
  clientMessageId: `x${sequenceNumber}`,
  body: '',
  sequenceNumber,
  attachments: [],
  createdAt: 0,
  updatedAt: 0,
  pending: false,
  deleted: false,
  reactions: [],
  mentions: [],
  quotedMessage: null,
  ...more,
});
/**
 * The number must be cleared after the spread, or the message would count as number 0 and not as
 * one behind the numbered ones.
 */
const pending = (clientMessageId: string): ChatMessage => ({
  ...numbered(0, { id: clientMessageId, clientMessageId, pending: true }),
  sequenceNumber: undefined,
});
const messages = (...numbers: number[]) => numbers.map((number) => numbered(number));
const ids = (held: readonly ChatMessage[]) => held.map(({ id }) => id).join(' ');
const heart = [{ reactionType: 'heart' as const, count: 1, byActor: true }];

describe('held messages', () => {
  // Numbers 3 and 4 are missing, and the pending ones stand last, as the functions require of
  // their input.
  const held = [...messages(1, 2, 5, 6, 7), pending('x3'), pending('x8')];

  it('take in each message once and in order, in the place of its pending copy', () => {
    // Numbers 2 to 5 replace the stretch m2 m5. m3 carries x3, so that pending copy goes, while x8
    // stays.
    expect(ids(mergeMessages(held, messages(2, 3, 4, 5)))).toBe('m1 m2 m3 m4 m5 m6 m7 x8');
    expect(ids(mergeMessages(held, messages(8)))).toBe('m1 m2 m5 m6 m7 m8 x3');
    expect(ids(mergeMessages([], messages(2, 1)))).toBe('m1 m2');
    // The loaded messages are new objects with equal content, yet the held array itself comes
    // back.
    expect(mergeMessages(held, messages(6, 7))).toBe(held);
    expect(mergeMessages(held, [])).toBe(held);
  });

  it('change as the server says, unless they have changed here since it was asked', () => {
    const [one, two] = [numbered(1, { translation: { status: 'PENDING' } }), numbered(2)];
    // m1 is still the object that was held at the time of asking, m2 has changed since, and m3 was
    // not held then.
    const now = [one, numbered(2, { deleted: true, language: 'DE', reactions: heart }), numbered(3)];
    const answer = [
      numbered(1, { reactions: heart }),
      numbered(2, { body: 'new' }),
      numbered(3, { body: 'x' }),
    ];

    // m1 takes the new reactions and keeps its translation. m2 takes just the body, the one field
    // not changed here meanwhile. m3 stays the same as a whole.
    expect(mergeMessages(now, answer, { m1: one, m2: two })).toEqual([
      { ...one, reactions: heart },
      { ...now[1], body: 'new' },
      now[2],
    ]);
  });

  it('keep the reaction that was given to one on its way', () => {
    const copy = { ...pending('x1'), reactions: heart };
    const others = [{ reactionType: 'heart' as const, count: 2, byActor: false }];
    const [taken] = mergeMessages([copy], [numbered(1, { reactions: others })]);
    // The 2 hearts of others and the own one from the pending copy make 3.
    expect(taken?.reactions).toEqual([{ ...others[0], count: 3, byActor: true }]);
  });

  it('are read from the newest or another one back, up to a gap', () => {
    // Reading back from 7 stops at 5, because 4 is not held.
    expect(ids(storedPage(held))).toBe('m5 m6 m7');
    expect(ids(storedPage(held, 7, 1))).toBe('m6');
    // The page before 5 would have to begin with 4, so it is empty, although 1 and 2 are held.
    expect(ids(storedPage(held, 5))).toBe('');
    expect(ids(storedPage(held, 3))).toBe('m1 m2');
    // From 1 the run ends at 2, as 5 comes next. From 5 it reaches the newest number, and beyond 9
    // there is none, so both give null.
    expect([endOfRun(held, 1), endOfRun(held, 5), endOfRun(held, 9)]).toEqual([2, null, null]);
    expect(ids(messagesBetween(held, 2, 5))).toBe('m2 m5');
    expect(ids(messagesBetween(held, 6, null))).toBe('m6 m7 x3 x8');
    expect([newestNumber(held), newestNumber([pending('x1')])]).toEqual([7, 0]);
  });
});
