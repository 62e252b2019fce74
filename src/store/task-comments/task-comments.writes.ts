/*
 * Describes to the shared comment writes how creating, deleting and reacting are sent to the
 * server for task comments. Each function gets the API from the injected task writes service and
 * the stored details of one write.
 */
import { whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { toAttachmentDTOs } from '@kavo/model/attachments/attachment.mapper';
import { fromTaskCommentDto } from '@kavo/model/comments/comment.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideCommentWrites } from '../comments/comment-writes';
import { taskWritesService } from '../tasks/tasks.writes';
import { TaskCommentActions } from './task-comment.actions';

export const taskCommentWrites = provideCommentWrites({
  actions: TaskCommentActions,
  told: whenTold(RealTimeActions.taskCommentCreated, ({ comment }) => [comment]),
  kind: 'task',
  readComment: fromTaskCommentDto,
  apiDependency: taskWritesService,
  // clientMessageId travels as client_content_id, by which the saved comment is matched to the
  // pending one, whether the answer or the live message comes first.
  create: ({ api }, { parentId, clientMessageId, body, attachments }) =>
    api.createTaskComment(parentId, {
      client_content_id: clientMessageId,
      body,
      attachments: toAttachmentDTOs(attachments.map(({ file }) => file)),
    }),
  delete: ({ api }, { taskId = '', commentId }) => api.deleteTaskComment(taskId, commentId),
  react: ({ api }, { taskId = '', commentId }, reaction) =>
    api.addCommentReaction1(taskId, commentId, reaction),
  // Names no reaction, unlike adding one: the call identifies only the comment.
  takeReactionBack: ({ api }, { taskId = '', commentId }) => api.removeCommentReaction1(taskId, commentId),
});
