import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createCommentsFeature } from '../comments/comments-feature';
import { PostCommentActions } from './post-comment.actions';

/** The thread of the post whose page is open. */
export const postCommentsFeature = createCommentsFeature('post-comments', PostCommentActions, {
  created: RealTimeActions.commentCreated,
  updated: RealTimeActions.updateComment,
  deleted: RealTimeActions.commentDeleted,
  reactionAdded: RealTimeActions.updateReactionsOnComments,
  reactionRemoved: RealTimeActions.removeReactionsOnComments,
});
