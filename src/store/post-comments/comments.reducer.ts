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
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { CommentsActions } from './comments.actions';

interface CommentsState {
  /** The post whose thread is held, and its group. */
  postId: string | undefined;
  groupId: string | undefined;
  comments: ThreadComment[];
  loading: boolean;
  /** The thread cannot be loaded for long, or is refused. */
  hasFailed: boolean;
}

const initialState: CommentsState = {
  postId: undefined,
  groupId: undefined,
  comments: [],
  loading: false,
  hasFailed: false,
};

const changeThread = (
  state: CommentsState,
  postId: string | undefined,
  map: (thread: ThreadComment[]) => ThreadComment[],
): CommentsState => (postId === state.postId ? { ...state, comments: map(state.comments) } : state);

/** What was done to a comment on its way is answered with the id that it had then. */
const change = (state: CommentsState, commentId: string, map: (comment: Comment) => Partial<Comment>) =>
  changeThread(state, state.postId, (thread) =>
    thread.map((comment) =>
      comment.id === commentId || comment.clientMessageId === commentId
        ? { ...comment, ...map(comment) }
        : comment,
    ),
  );

const reducer = createReducer(
  initialState,
  on(CommentsActions.initCommentsFeed, (state, { id, parentId }) =>
    id === state.postId && !state.hasFailed
      ? state
      : { postId: id, groupId: parentId, comments: [], loading: true, hasFailed: false },
  ),
  on(CommentsActions.commentsRequested, (state) =>
    state.hasFailed ? { ...state, loading: true, hasFailed: false } : state,
  ),
  on(CommentsActions.commentsLoaded, (state, { postId, comments, asked }) =>
    postId === state.postId
      ? {
          ...state,
          comments: receiveThread(state.comments, comments, asked),
          loading: false,
          hasFailed: false,
        }
      : state,
  ),
  // One that was loaded before can still be read.
  on(CommentsActions.commentsFailed, (state, { postId }) =>
    postId === state.postId && state.loading ? { ...state, loading: false, hasFailed: true } : state,
  ),
  on(CommentsActions.addPendingComment, (state, { comment }) =>
    changeThread(state, comment.parentId, (thread) => appendComment(comment, thread)),
  ),
  on(CommentsActions.unsentCommentsFound, (state, { postId, comments }) =>
    changeThread(state, postId, (thread) =>
      comments.reduce((all, comment) => appendComment(comment, all), thread),
    ),
  ),
  on(RealTimeActions.commentCreated, CommentsActions.pendingCommentSaved, (state, { comment }) =>
    changeThread(state, comment.parentId, (thread) => confirmPendingComment(comment, thread)),
  ),
  on(CommentsActions.pendingCommentDeleted, (state, { comment: { parentId, clientMessageId } }) =>
    changeThread(state, parentId, (thread) =>
      thread.filter((comment) => comment.clientMessageId !== clientMessageId),
    ),
  ),
  on(CommentsActions.deleteComment, (state, { postId, commentId }) =>
    changeThread(state, postId, (thread) => markCommentDeleted(commentId, thread)),
  ),
  on(RealTimeActions.commentDeleted, CommentsActions.deleteCommentSuccess, (state, { deletedComment }) =>
    changeThread(state, deletedComment.parentId, (thread) =>
      // The thread that is on its way may still have it as it was.
      markCommentDeleted(deletedComment.id, appendComment(deletedComment, thread)),
    ),
  ),
  on(CommentsActions.commentDeletedFailure, (state, { postId, commentId }) =>
    changeThread(state, postId, (thread) => markCommentDeleted(commentId, thread, false)),
  ),
  on(CommentsActions.actorAddedReaction, (state, { commentId, reaction }) =>
    change(state, commentId, ({ reactions }) => ({ reactions: addActorReaction(reactions, reaction) })),
  ),
  on(CommentsActions.actorRemovedReaction, (state, { commentId, reaction }) =>
    change(state, commentId, ({ reactions }) => ({ reactions: removeActorReaction(reactions, reaction) })),
  ),
  on(CommentsActions.actorAddedReactionFailure, (state, { commentId, reaction, former }) =>
    change(state, commentId, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, reaction, former),
    })),
  ),
  on(CommentsActions.actorRemovedReactionFailure, (state, { commentId, reaction }) =>
    change(state, commentId, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, undefined, reaction),
    })),
  ),
  on(
    RealTimeActions.updateReactionsOnComments,
    RealTimeActions.removeReactionsOnComments,
    (state, { type, reaction }) =>
      change(state, reaction.commentId, ({ reactions }) => ({
        reactions: receiveReactions(
          reactions,
          reaction,
          currentActor.id,
          type === RealTimeActions.removeReactionsOnComments.type,
        ),
      })),
  ),
  on(CommentsActions.translateComment, (state, { commentId }) =>
    change(state, commentId, () => ({ translation: { status: 'PENDING' } })),
  ),
  on(CommentsActions.updateTranslateCommentStatus, (state, { commentId, status }) =>
    change(state, commentId, () => ({ translation: { status } })),
  ),
  on(CommentsActions.translateCommentComplete, (state, { commentId, body, language }) =>
    change(state, commentId, () => ({
      translation: { id: commentId, body, language, status: 'SUCCESS', showTranslation: true },
    })),
  ),
  on(CommentsActions.updateShowTranslation, (state, { commentId, showTranslation }) =>
    change(state, commentId, ({ translation }) => ({
      translation: { ...translation, id: commentId, showTranslation },
    })),
  ),
);

export const commentsFeature = createFeature({ name: 'post-comments', reducer });

export interface PostAddress {
  groupId: string;
  postId: string;
}

export const selectHeldPost = createSelector(
  commentsFeature.selectPostId,
  commentsFeature.selectGroupId,
  (postId, groupId): PostAddress | undefined => (postId && groupId ? { postId, groupId } : undefined),
);
