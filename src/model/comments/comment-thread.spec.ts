import { type Comment } from './comment';
import {
  appendComment,
  confirmPendingComment,
  markCommentDeleted,
  mergeOlderComments,
  recoverComments,
  type ThreadComment,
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

  it('takes in what was missed, and keeps what is newer or not sent yet', () => {
    const numbered = (id: string, sequenceNumber: number, clientMessageId = id) =>
      comment(id, new Date(2024, 0, 1), { sequenceNumber, clientMessageId });
    const held = [numbered('a', 1), numbered('gone', 2), numbered('mine', -1), numbered('unsent', -1)];
    const open = [...held, numbered('live', 9)].reduce<ThreadComment[]>(
      (entries, each) => appendComment(each, entries),
      [],
    );
    const loaded = [numbered('a', 1), numbered('b', 3), numbered('saved', 4, 'mine')];
    const ids = (entries: Comment[]) => entries.map(({ id }) => id);

    expect(ids(recoverComments(loaded, open))).toEqual(['a', 'b', 'saved', 'unsent', 'live']);
    expect(recoverComments([], open)).toEqual(open);

    const translation = { status: 'SUCCESS' as const, body: 'A, in English' };
    const translated = open.map((entry) => ({ ...entry, translation }));
    expect(recoverComments(loaded, translated)[0]).toMatchObject({ id: 'a', translation });
  });
});
