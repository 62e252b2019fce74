import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import {
  appendComment,
  confirmPendingComment,
  markCommentDeleted,
  mergeOlderComments,
  recoverComments,
  type ThreadComment,
} from '@kavo/model/comments/comment-thread';
import { addActorReaction, receiveReactions, removeActorReaction } from '@kavo/model/reaction-changes';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { CommentsActions } from './comments.actions';

interface CommentsState {
  /** The post whose thread is held, and its group. */
  postId: string | undefined;
  groupId: string | undefined;
  comments: ThreadComment[];
  loading: boolean;
  /** Whether the thread is loaded again after the live channel was lost. */
  loadingForwards: boolean;
  shouldRecover: boolean;
}

const initialState: CommentsState = {
  postId: undefined,
  groupId: undefined,
  comments: [],
  loading: false,
  loadingForwards: false,
  // The live channel opens after the first screen, which may be a thread.
  shouldRecover: true,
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
        ? { ...comment, isAhead: state.loadingForwards, ...map(comment) }
        : comment,
    ),
  );

/** Comments that came in while the thread was being loaded follow the loaded ones. */
function putBefore(thread: ThreadComment[], loaded: Comment[]): ThreadComment[] {
  const [first] = thread;
  const end = loaded.findIndex(
    ({ id, clientMessageId }) =>
      first && (id === first.id || (!!clientMessageId && clientMessageId === first.clientMessageId)),
  );
  return mergeOlderComments(end < 0 ? loaded : loaded.slice(0, end), thread);
}

const reducer = createReducer(
  initialState,
  on(CommentsActions.initCommentsFeed, (state, { id, parentId }) =>
    id === state.postId ? state : { ...state, loading: true, postId: id, groupId: parentId, comments: [] },
  ),
  on(CommentsActions.commentsLoaded, (state, { postId, comments }) => ({
    ...changeThread(state, postId, (thread) => putBefore(thread, comments)),
    loading: state.loading && postId !== state.postId,
  })),
  // Whoever opens the post again gets another try.
  on(CommentsActions.commentsRefused, (state, { postId }) =>
    postId === state.postId ? { ...state, loading: false, loadingForwards: false, postId: undefined } : state,
  ),
  on(CommentsActions.commentsLoadedForwards, (state, { postId, comments }) => ({
    ...changeThread(state, postId, (thread) => recoverComments(comments, thread)),
    loadingForwards: false,
  })),
  on(RealTimeActions.socketClosed, (state) => ({ ...state, shouldRecover: true })),
  on(RealTimeActions.socketOpened, (state) =>
    state.shouldRecover && state.postId ? { ...state, loadingForwards: true, shouldRecover: false } : state,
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
  on(
    RealTimeActions.commentDeleted,
    CommentsActions.deleteCommentSuccess,
    (state, { deletedComment: { parentId, id } }) =>
      changeThread(state, parentId, (thread) => markCommentDeleted(id, thread)),
  ),
  on(CommentsActions.commentDeletedFailure, (state, { postId, commentId }) =>
    changeThread(state, postId, (thread) => markCommentDeleted(commentId, thread, false)),
  ),
  on(
    CommentsActions.actorAddedReaction,
    CommentsActions.actorRemovedReactionFailure,
    (state, { commentId, reaction }) =>
      change(state, commentId, ({ reactions }) => ({ reactions: addActorReaction(reactions, reaction) })),
  ),
  on(
    CommentsActions.actorAddedReactionFailure,
    CommentsActions.actorRemovedReaction,
    (state, { commentId, reaction }) =>
      change(state, commentId, ({ reactions }) => ({ reactions: removeActorReaction(reactions, reaction) })),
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
