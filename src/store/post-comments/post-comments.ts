import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createCommentActions } from '../comments/comment.actions';
import { createCommentsFeature } from '../comments/comments-feature';

/** The thread of the post whose page is open. */
export const PostCommentActions = createCommentActions('Store/Comments', 'API/Comments');

export const postCommentsFeature = createCommentsFeature('post-comments', PostCommentActions, {
  created: RealTimeActions.commentCreated,
  updated: RealTimeActions.updateComment,
  deleted: RealTimeActions.commentDeleted,
  reactionAdded: RealTimeActions.updateReactionsOnComments,
  reactionRemoved: RealTimeActions.removeReactionsOnComments,
});
