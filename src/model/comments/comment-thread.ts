import { type Asked, takeAnswer, takeIds } from '../answers';
import { type Comment } from './comment';

/** A comment as it stands in a thread, which begins with the oldest one. */
export interface ThreadComment extends Comment {
  /** Whether the comment came in while the thread was open. */
  fresh: boolean;
  /** Whether a new day begins with this comment. The first one of a thread always shows its day. */
  hasSeparator: boolean;
}

/** A comment can come in twice, with the thread and live; it shows once. */
export function appendComment(comment: Comment, thread: ThreadComment[]): ThreadComment[] {
  if (thread.some(({ id }) => id === comment.id)) {
    return thread;
  }
  const added = { ...comment, fresh: true, hasSeparator: false };
  const last = thread.at(-1);
  return last ? [...thread.slice(0, -1), ...pairComments(last, added)] : [added];
}

/** Puts a comment that the server has taken in the place of its pending copy, which keeps text and files. */
export function confirmPendingComment(comment: Comment, thread: ThreadComment[]): ThreadComment[] {
  const { id, clientMessageId } = comment;
  const isCopy = (entry: Comment) => !!clientMessageId && entry.clientMessageId === clientMessageId;
  return thread.some(isCopy)
    ? thread.map((entry) => (isCopy(entry) ? { ...entry, id, pending: false } : entry))
    : appendComment(comment, thread);
}

export function markCommentDeleted(
  commentId: string,
  thread: ThreadComment[],
  deleted = true,
): ThreadComment[] {
  return thread.map((entry) =>
    entry.id === commentId ? { ...entry, fresh: false, deleted, pending: false } : entry,
  );
}

/**
 * The whole thread as the server has answered; `asked` are the comments that it had already taken when it was asked. What
 * is on its way stays at the end.
 */
export function receiveThread(
  thread: ThreadComment[],
  loaded: readonly Comment[],
  asked: Asked<ThreadComment>,
): ThreadComment[] {
  const ids = new Map(loaded.map(({ id, clientMessageId }) => [clientMessageId, id]));
  const taken = thread.map((entry) => {
    const id = entry.pending && entry.clientMessageId && ids.get(entry.clientMessageId);
    return id ? { ...entry, id, pending: false } : entry;
  });
  const held = new Map(taken.map((entry) => [entry.id, entry]));
  const answered = new Map(loaded.map((comment) => [comment.id, comment]));
  const newestFirst = takeIds([...held.keys()].reverse(), [...answered.keys()].reverse(), Object.keys(asked));
  return pairThroughout(
    newestFirst.reverse().flatMap((id) => {
      const [now, comment] = [held.get(id), answered.get(id)];
      // An answer brings no translation.
      const { fresh = false, hasSeparator = false, translation = comment?.translation } = now ?? {};
      return comment && translation
        ? takeAnswer(now, { ...comment, fresh, hasSeparator, translation }, asked[id])
        : (now ?? []);
    }),
  );
}

/** Two neighbours of a thread, told apart by a separator when they were written on different days. */
export function pairComments(older: ThreadComment, younger: ThreadComment): [ThreadComment, ThreadComment] {
  const hasSeparator = localDay(older) !== localDay(younger);
  return [older, hasSeparator === younger.hasSeparator ? younger : { ...younger, hasSeparator }];
}

function pairThroughout(thread: readonly ThreadComment[]): ThreadComment[] {
  return thread.map((entry, index) => {
    const previous = thread[index - 1];
    return previous ? pairComments(previous, entry)[1] : entry;
  });
}

const localDay = ({ createdAt }: Comment) => new Date(createdAt).toDateString();
