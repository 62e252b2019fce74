import { type Comment } from './comment';

/** A comment as it stands in a thread, which begins with the oldest one. */
export interface ThreadComment extends Comment {
  /** Whether the comment came in while the thread was open. */
  fresh: boolean;
  /** Whether a new day begins with this comment. The first one of a thread always shows its day. */
  hasSeparator: boolean;
  /** Whether its reactions have changed while the thread was being loaded again, whose answer may not know of that. */
  isAhead?: boolean;
}

/** The user's own comments keep this number until the thread is loaded again. */
const UNNUMBERED = -1;

/** A comment can come in twice, with a page and live; the thread shows it once. */
export function appendComment(comment: Comment, thread: ThreadComment[]): ThreadComment[] {
  if (thread.some(({ id }) => id === comment.id)) {
    return thread;
  }
  const added = { ...comment, fresh: true, hasSeparator: false };
  const last = thread.at(-1);
  return last ? [...thread.slice(0, -1), ...pairComments(last, added)] : [added];
}

export function mergeOlderComments(
  olderComments: readonly Comment[],
  thread: ThreadComment[],
): ThreadComment[] {
  const heldIds = new Set(thread.map(({ id }) => id));
  const missing = olderComments
    .filter(({ id }) => !heldIds.has(id))
    .map((comment) => ({ ...comment, fresh: false, hasSeparator: false }));
  return missing.length > 0 ? pairThroughout([...missing, ...thread]) : thread;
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
  if (!thread.some(({ id }) => id === commentId)) {
    return thread;
  }
  return pairThroughout(
    thread.map((entry) => ({
      ...entry,
      fresh: false,
      ...(entry.id === commentId && { deleted, pending: false }),
    })),
  );
}

/** The whole thread as it has just been loaded again; what came in after that, or is still on its way, stays. */
export function recoverComments(loaded: readonly Comment[], thread: ThreadComment[]): ThreadComment[] {
  const newest = loaded.at(-1)?.sequenceNumber;
  if (newest === undefined) {
    return thread;
  }
  const ids = new Set(loaded.flatMap(({ id, clientMessageId }) => [id, clientMessageId ?? id]));
  const isLater = ({ id, clientMessageId, sequenceNumber }: Comment) =>
    (sequenceNumber > newest || sequenceNumber === UNNUMBERED) && !ids.has(clientMessageId ?? id);
  const held = new Map(thread.map((comment) => [comment.id, comment]));
  return mergeOlderComments(
    loaded.map((comment) => ({ ...comment, ...keptOf(held.get(comment.id)) })),
    thread.filter(isLater),
  );
}

/** What a comment that is loaded again would lose. */
function keptOf({ translation, reactions, isAhead }: Partial<ThreadComment> = {}): Partial<Comment> {
  return { ...(translation?.status === 'SUCCESS' && { translation }), ...(isAhead && { reactions }) };
}

/** Two neighbours of a thread, told apart by a separator when they were written on different days. */
export function pairComments(older: ThreadComment, younger: ThreadComment): [ThreadComment, ThreadComment] {
  const hasSeparator = localDay(older) !== localDay(younger);
  return [older, { ...younger, hasSeparator }];
}

function pairThroughout(thread: readonly ThreadComment[]): ThreadComment[] {
  return thread.map((entry, index) => {
    const previous = thread[index - 1];
    return previous ? pairComments(previous, entry)[1] : entry;
  });
}

const localDay = ({ createdAt }: Comment) => new Date(createdAt).toDateString();
