/*
 * Creates the slice of task comments from the shared comments feature, mapping the live channel's
 * task comment actions to the events which that feature understands.
 */
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createCommentsFeature } from '../comments/comments-feature';
import { TaskCommentActions } from './task-comment.actions';

export const taskCommentsFeature = createCommentsFeature('task-comments', TaskCommentActions, {
  created: RealTimeActions.taskCommentCreated,
  updated: RealTimeActions.updateTaskComment,
  deleted: RealTimeActions.taskCommentDeleted,
  reactionAdded: RealTimeActions.updateReactionsOnTaskComments,
  reactionRemoved: RealTimeActions.removeReactionsOnTaskComments,
});
