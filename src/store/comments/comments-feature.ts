import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import {
  appendComment,
  confirmPendingComment,
  markCommentDeleted,
  receiveThread,
  type ThreadComment,
} from '@kavo/model/comments/comment-thread';
import {
  addActorReaction,
  receiveReactions,
  removeActorReaction,
  restoreActorReaction,
} from '@kavo/model/reaction-changes';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, on } from '@ngrx/store';
import { type CommentActions, type PageStart, type WantedPages } from './comment.actions';

const START: PageStart = { place: -1 };
const END = Number.MAX_SAFE_INTEGER;

interface CommentsState {
  /** The post or task whose thread is held, and the group of the post. */
  parentId: string | undefined;
  groupId: string | undefined;
  comments: ThreadComment[];
  /** Its page is open. */
  isOpen: boolean;
  /** What is being loaded. */
  wanted: WantedPages | undefined;
  /** Somebody waits for it. */
  loading: boolean;
  /** It may lack what was written while the live channel was lost. */
  isOutdated: boolean;
  /** The thread cannot be loaded for long, or is refused. */
  hasFailed: boolean;
  hasMore: boolean;
  /** What has been loaded ends here. */
  end: PageStart;
}

const initialState: CommentsState = {
  parentId: undefined,
  groupId: undefined,
  comments: [],
  isOpen: false,
  wanted: undefined,
  loading: false,
  isOutdated: false,
  hasFailed: false,
  hasMore: false,
  end: START,
};

/** What the live channel tells of these comments. */
interface LiveActions {
  created: typeof RealTimeActions.taskCommentCreated | typeof RealTimeActions.commentCreated;
  updated: typeof RealTimeActions.updateTaskComment | typeof RealTimeActions.updateComment;
  deleted: typeof RealTimeActions.taskCommentDeleted | typeof RealTimeActions.commentDeleted;
  reactionAdded:
    typeof RealTimeActions.updateReactionsOnTaskComments | typeof RealTimeActions.updateReactionsOnComments;
  reactionRemoved:
    typeof RealTimeActions.removeReactionsOnTaskComments | typeof RealTimeActions.removeReactionsOnComments;
}

const changeThread = (
  state: CommentsState,
  parentId: string | undefined,
  map: (thread: ThreadComment[]) => ThreadComment[],
): CommentsState => (parentId === state.parentId ? { ...state, comments: map(state.comments) } : state);

/** What was done to a comment on its way is answered with the id that it had then. */
const change = (state: CommentsState, commentId: string, map: (comment: Comment) => Partial<Comment>) =>
  changeThread(state, state.parentId, (thread) =>
    thread.map((comment) =>
      comment.id === commentId || comment.clientMessageId === commentId
        ? { ...comment, ...map(comment) }
        : comment,
    ),
  );

/** What comes in at the end is on a page that nobody has asked for yet. */
const isEndAway = ({ hasMore, wanted }: CommentsState) => hasMore && !wanted;

const loadMore = (state: CommentsState, all: boolean): CommentsState =>
  state.hasFailed || (state.hasMore && (all || !state.loading))
    ? {
        ...state,
        wanted: { ...(state.wanted ?? state.end), until: all ? END : state.end.place + 1 },
        loading: true,
        hasFailed: false,
      }
    : state;

/** Loads once more what is held, when nobody waits for other pages and somebody looks at it. */
const renewOutdated = (state: CommentsState): CommentsState => {
  const { isOutdated, isOpen, loading, hasMore, end } = state;
  return isOutdated && isOpen && !loading
    ? { ...state, isOutdated: false, wanted: { ...START, until: hasMore ? end.place : END } }
    : state;
};

/** The thread of the post or task whose page is open, or was the last one. */
export function createCommentsFeature(
  name: 'post-comments' | 'task-comments',
  actions: CommentActions,
  live: LiveActions,
) {
  const reducer = createReducer(
    initialState,
    on(actions.initCommentsFeed, (state, { id, parentId: groupId }) =>
      id === state.parentId && !state.hasFailed
        ? renewOutdated({ ...state, isOpen: true })
        : {
            ...initialState,
            isOpen: true,
            parentId: id,
            groupId,
            wanted: { ...START, until: 0 },
            loading: true,
            hasMore: true,
          },
    ),
    on(actions.loadMore, (state, { all }) => loadMore(state, all)),
    // While the live channel is lost, others may write. Whoever opens the page again then finds that only by another load.
    on(actions.commentsFeedLeft, (state, { id }) =>
      id === state.parentId ? { ...state, isOpen: false, isOutdated: true } : state,
    ),
    on(RealTimeActions.socketOpened, (state) => renewOutdated({ ...state, isOutdated: true })),
    on(actions.commentsLoaded, (state, { parentId, comments, page, next, asked }) => {
      if (parentId !== state.parentId) {
        return state;
      }
      const place = comments.at(-1)?.sequenceNumber ?? page.place;
      const received = {
        ...state,
        comments: receiveThread(
          state.comments,
          comments,
          // What lies outside the page is not gone.
          Object.fromEntries(
            Object.entries(asked).filter(
              ([, { sequenceNumber = 0 } = {}]) =>
                sequenceNumber > page.place && (!next || sequenceNumber <= place),
            ),
          ),
          !state.loading && !state.hasMore,
        ),
        hasFailed: false,
      };
      if (next && place < page.until) {
        return { ...received, wanted: { after: next, place, until: page.until } };
      }
      const reached = { hasMore: !!next, end: { after: next, place } };
      return renewOutdated({ ...received, ...reached, wanted: undefined, loading: false });
    }),
    // One that was loaded before can still be read.
    on(actions.commentsFailed, (state, { parentId }) =>
      parentId === state.parentId && state.loading ? { ...state, loading: false, hasFailed: true } : state,
    ),
    // Whoever writes reads what stands before it.
    on(actions.addPendingComment, (state, { comment }) =>
      loadMore(
        changeThread(state, comment.parentId, (thread) => appendComment(comment, thread)),
        true,
      ),
    ),
    on(actions.unsentCommentsFound, (state, { parentId, comments }) =>
      changeThread(state, parentId, (thread) =>
        comments.reduce((all, comment) => appendComment(comment, all), thread),
      ),
    ),
    on(actions.pendingCommentSaved, (state, { comment }) =>
      changeThread(state, comment.parentId, (thread) => confirmPendingComment(comment, thread)),
    ),
    on(live.created, (state, { comment }) =>
      isEndAway(state)
        ? state
        : changeThread(state, comment.parentId, (thread) => confirmPendingComment(comment, thread)),
    ),
    on(live.updated, (state, { comment }) =>
      change(state, comment.id, ({ reactions, translation }) => ({ ...comment, reactions, translation })),
    ),
    on(actions.pendingCommentDeleted, (state, { comment: { parentId, clientMessageId } }) =>
      changeThread(state, parentId, (thread) =>
        thread.filter((comment) => comment.clientMessageId !== clientMessageId),
      ),
    ),
    on(actions.deleteComment, (state, { commentId }) =>
      changeThread(state, state.parentId, (thread) => markCommentDeleted(commentId, thread)),
    ),
    on(live.deleted, actions.deleteCommentSuccess, (state, { deletedComment }) =>
      changeThread(state, deletedComment.parentId, (thread) =>
        // The thread that is on its way may still have it as it was.
        markCommentDeleted(
          deletedComment.id,
          isEndAway(state) ? thread : appendComment(deletedComment, thread),
        ),
      ),
    ),
    on(actions.commentDeletedFailure, (state, { commentId }) =>
      changeThread(state, state.parentId, (thread) => markCommentDeleted(commentId, thread, false)),
    ),
    on(actions.actorAddedReaction, (state, { commentId, reaction }) =>
      change(state, commentId, ({ reactions }) => ({ reactions: addActorReaction(reactions, reaction) })),
    ),
    on(actions.actorRemovedReaction, (state, { commentId, reaction }) =>
      change(state, commentId, ({ reactions }) => ({ reactions: removeActorReaction(reactions, reaction) })),
    ),
    on(actions.actorAddedReactionFailure, (state, { commentId, reaction, former }) =>
      change(state, commentId, ({ reactions }) => ({
        reactions: restoreActorReaction(reactions, reaction, former),
      })),
    ),
    on(actions.actorRemovedReactionFailure, (state, { commentId, reaction }) =>
      change(state, commentId, ({ reactions }) => ({
        reactions: restoreActorReaction(reactions, undefined, reaction),
      })),
    ),
    on(live.reactionAdded, live.reactionRemoved, (state, { type, reaction }) =>
      change(state, reaction.commentId, ({ reactions }) => ({
        reactions: receiveReactions(reactions, reaction, currentActor.id, type === live.reactionRemoved.type),
      })),
    ),
    on(actions.translateComment, (state, { commentId }) =>
      change(state, commentId, () => ({ translation: { status: 'PENDING' } })),
    ),
    on(actions.updateTranslateCommentStatus, (state, { commentId, status }) =>
      change(state, commentId, () => ({ translation: { status } })),
    ),
    on(actions.translateCommentComplete, (state, { commentId, body, language }) =>
      change(state, commentId, () => ({
        translation: { id: commentId, body, language, status: 'SUCCESS', showTranslation: true },
      })),
    ),
    on(actions.updateShowTranslation, (state, { commentId, showTranslation }) =>
      change(state, commentId, ({ translation }) => ({
        translation: { ...translation, id: commentId, showTranslation },
      })),
    ),
  );
  return createFeature({ name, reducer });
}

export type CommentsFeature = ReturnType<typeof createCommentsFeature>;
