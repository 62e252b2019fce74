import { type Comment } from './comment';
import { appendComment, confirmPendingComment, markCommentDeleted, receiveThread } from './comment-thread';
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
  const thread = receiveThread(appendComment(early, []), [late], {});

  it('separates days, also where loaded comments meet those that came in meanwhile', () => {
    expect(marks(thread)).toEqual(['late', 'early | *']);
    expect(marks(appendComment(early, appendComment(late, [])))).toEqual(['late *', 'early | *']);
    expect(marks(receiveThread(thread, [monday, late], {}))).toEqual(['monday', 'late', 'early | *']);
  });

  it('shows a comment once that comes in twice', () => {
    expect(receiveThread(thread, [late, early], {})).toEqual(thread);
    expect(confirmPendingComment(early, thread)).toEqual(thread);
    expect(appendComment(late, thread)).toEqual(thread);
  });

  it('keeps a pending comment last, and gives it its place when it is confirmed, with its own text', () => {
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

    expect(confirmed[1]).toEqual({ ...open[1], id: 'saved', pending: false, sequenceNumber: 9 });
    expect(confirmPendingComment(saved, confirmed)).toEqual(confirmed);
    expect(confirmPendingComment(monday, confirmed).map(({ id }) => id)).toEqual([
      'early',
      'monday',
      'saved',
    ]);
  });

  it('marks a comment as deleted and back', () => {
    const deleted = markCommentDeleted('early', thread);

    expect(deleted.map((entry) => entry.deleted)).toEqual([undefined, true]);
    expect(marks(deleted)).toEqual(['late', 'early |']);
    expect(markCommentDeleted('early', deleted, false)[1]?.deleted).toBe(false);
    expect(markCommentDeleted('other', thread)).toEqual(thread);
  });

  it('takes in what was missed, and keeps what is newer, on its way or translated', () => {
    const today = new Date(2024, 0, 1);
    const translation = { status: 'SUCCESS' as const, body: 'A, in English' };
    const [a, gone, live] = ['a', 'gone', 'live'].map((id) => comment(id, today, { translation }));
    const pending = (id: string) => comment(id, today, { clientMessageId: id, pending: true });
    const held = [a!, gone!, pending('mine'), pending('unsent')].map((each) => ({
      ...each,
      fresh: false,
      hasSeparator: false,
    }));
    const asked = { a: held[0]!, gone: held[1]! };
    const loaded = [
      comment('a', today, { body: 'corrected' }),
      comment('b', today),
      comment('saved', today, { clientMessageId: 'mine' }),
    ];
    const renewed = receiveThread(appendComment(live!, held), loaded, asked);

    expect(renewed.map(({ id, pending: isPending }) => id + (isPending ? ' …' : ''))).toEqual([
      'a',
      'b',
      'saved',
      'live',
      'unsent …',
    ]);
    expect(renewed[0]).toMatchObject({ body: 'corrected', translation });
    expect(receiveThread(renewed, loaded, asked)[0]).toBe(renewed[0]);
  });
});
