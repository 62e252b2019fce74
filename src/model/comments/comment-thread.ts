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
  return arrange([...thread, { ...comment, fresh: true, hasSeparator: false }]);
}

/** Takes in a comment that the server has taken; its pending copy gets its place in the thread. */
export function confirmPendingComment(comment: Comment, thread: ThreadComment[]): ThreadComment[] {
  const { clientMessageId } = comment;
  const isCopy = (entry: Comment) => !!clientMessageId && entry.clientMessageId === clientMessageId;
  return thread.some(isCopy)
    ? arrange(thread.map((entry) => (isCopy(entry) ? confirm(entry, comment) : entry)))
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
 * is on its way stays at the end. `isRenewed` says that it was complete before: what it lacked has come in since.
 */
export function receiveThread(
  thread: ThreadComment[],
  loaded: readonly Comment[],
  asked: Asked<ThreadComment>,
  isRenewed = false,
): ThreadComment[] {
  const saved = new Map(loaded.map((comment) => [comment.clientMessageId, comment]));
  const taken = thread.map((entry) => {
    const comment = entry.pending && entry.clientMessageId && saved.get(entry.clientMessageId);
    return comment ? confirm(entry, comment) : entry;
  });
  const held = new Map(taken.map((entry) => [entry.id, entry]));
  const answered = new Map(loaded.map((comment) => [comment.id, comment]));
  const newestFirst = takeIds([...held.keys()].reverse(), [...answered.keys()].reverse(), Object.keys(asked));
  return arrange(
    newestFirst.reverse().flatMap((id) => {
      const [now, comment] = [held.get(id), answered.get(id)];
      // An answer brings no translation.
      const { fresh = isRenewed, hasSeparator = false, translation = comment?.translation } = now ?? {};
      return comment && translation
        ? takeAnswer(now, { ...comment, fresh, hasSeparator, translation }, asked[id])
        : (now ?? []);
    }),
  );
}

/** In the order of the server, with a separator where a new day begins; what is on its way stands last. */
function arrange(thread: readonly ThreadComment[]): ThreadComment[] {
  return [...thread]
    .sort((a, b) => placeOf(a) - placeOf(b))
    .map((entry, index, all) => {
      const previous = all[index - 1];
      const hasSeparator = previous ? localDay(previous) !== localDay(entry) : entry.hasSeparator;
      return hasSeparator === entry.hasSeparator ? entry : { ...entry, hasSeparator };
    });
}

const placeOf = ({ pending, sequenceNumber }: Comment) =>
  pending ? Number.MAX_SAFE_INTEGER : sequenceNumber;

const localDay = ({ createdAt }: Comment) => new Date(createdAt).toDateString();

/** The pending copy keeps text and files. */
const confirm = (pending: ThreadComment, { id, sequenceNumber }: Comment): ThreadComment => ({
  ...pending,
  id,
  sequenceNumber,
  pending: false,
});
