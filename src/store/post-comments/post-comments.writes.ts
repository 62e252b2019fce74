import { whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { toAttachmentDTOs } from '@kavo/model/attachments/attachment.mapper';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { getDeviceLanguage } from '@kavo/platform/device/device-language';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideCommentWrites } from '../comments/comment-writes';
import { PostCommentActions } from './post-comment.actions';

export const postCommentWrites = provideCommentWrites({
  actions: PostCommentActions,
  told: whenTold(RealTimeActions.commentCreated, ({ comment }) => [comment]),
  kind: 'post',
  readComment: fromPostCommentDto,
  // Where comments can be written, the code that sends them is there too.
  apiDependency: {
    load: () => import('./post-comments.facade').then(({ PostCommentsFacade }) => PostCommentsFacade),
  },
  create: ({ api }, { groupId = '', parentId, clientMessageId, body, attachments }) =>
    api.createPostComment(groupId, parentId, {
      client_content_id: clientMessageId,
      body,
      attachments: toAttachmentDTOs(attachments.map(({ file }) => file)),
      device_language: getDeviceLanguage(),
    }),
  delete: ({ api }, { groupId = '', postId = '', commentId }) =>
    api.deletePostComment(groupId, postId, commentId),
  react: ({ api }, { groupId = '', postId = '', commentId }, reaction) =>
    api.addCommentReaction(groupId, postId, commentId, reaction),
  takeReactionBack: ({ api }, { groupId = '', postId = '', commentId }) =>
    api.removeCommentReaction(groupId, postId, commentId),
});
