import { type Comment } from './comment';
import {
  appendComment,
  commentBounds,
  confirmPendingComment,
  markCommentDeleted,
  mergeOlderComments,
} from './comment-thread';
import { pendingTaskComment } from './pending-comment';

const comment = (id: string, createdAt: Date, fields: Partial<Comment> = {}): Comment => ({
  id,
  replyCommentId: '',
  parentId: 'p',
  authorId: 'u',
  createdAt: createdAt.getTime(),
  sequenceNumber: 1,
  body: id,
  reactions: [],
  pending: false,
  translation: { status: 'INITIAL' },
  attachments: [],
  ...fields,
});
const monday = comment('monday', new Date(2024, 0, 1, 12));
const late = comment('late', new Date(2024, 0, 1, 23, 59));
const early = comment('early', new Date(2024, 0, 2, 0, 1));
const marks = (thread: { id: string; hasSeparator: boolean; fresh: boolean }[]) =>
  thread.map(({ id, hasSeparator, fresh }) => `${id}${hasSeparator ? ' |' : ''}${fresh ? ' *' : ''}`);

describe('comment thread', () => {
  const thread = mergeOlderComments([late], appendComment(early, []));

  it('separates days, also where a page of older comments meets the thread', () => {
    expect(marks(thread)).toEqual(['late', 'early | *']);
    expect(marks(appendComment(early, appendComment(late, [])))).toEqual(['late *', 'early | *']);
    expect(marks(mergeOlderComments([monday, late], thread))).toEqual(['monday', 'late', 'early | *']);
  });

  it('shows a comment once that comes in twice', () => {
    expect(mergeOlderComments([late], thread)).toEqual(thread);
    expect(confirmPendingComment(early, thread)).toEqual(thread);
    expect(appendComment(late, thread)).toEqual(thread);
  });

  it('confirms a pending comment once, in its place and with its own text', () => {
    const pending = pendingTaskComment({
      parentId: 'p',
      body: 'mine',
      attachments: [],
      clientMessageId: 'c',
      timestamp: late.createdAt,
      actorId: 'u',
    });
    const saved = comment('saved', new Date(), { clientMessageId: 'c', sequenceNumber: 9 });
    const open = appendComment(early, appendComment(pending, []));
    const confirmed = confirmPendingComment(saved, open);

    expect(confirmed[0]).toEqual({ ...open[0], id: 'saved', pending: false });
    expect(confirmPendingComment(saved, confirmed)).toEqual(confirmed);
    expect(confirmPendingComment(monday, confirmed)).toHaveLength(3);
  });

  it('marks a comment as deleted and back', () => {
    const deleted = markCommentDeleted('early', thread);

    expect(deleted.map((entry) => entry.deleted)).toEqual([undefined, true]);
    expect(marks(deleted)).toEqual(['late', 'early |']);
    expect(markCommentDeleted('early', deleted, false)[1]?.deleted).toBe(false);
    expect(markCommentDeleted('other', thread)).toEqual(thread);
  });

  it.each([
    { held: [1, 2, 3, 4], newer: [2, 3], bounds: [1, 3] },
    { held: [1, 2, -1, 5], newer: [3, 4], bounds: [2, 3] },
    { held: [5, 6], newer: [1, 2], bounds: [0, 0] },
  ])('finds $newer within $held', ({ held, newer, bounds }) => {
    const numbered = (numbers: number[]) => numbers.map((sequenceNumber) => ({ sequenceNumber }));
    const { lowerBound, upperBound } = commentBounds(numbered(held), numbered(newer));

    expect([lowerBound, upperBound]).toEqual(bounds);
  });
});
