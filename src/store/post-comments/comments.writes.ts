import { type Provider } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { toAttachmentDTOs } from '@kavo/model/attachments/attachment.mapper';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { getDeviceLanguage } from '@kavo/platform/device/device-language';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { CommentsActions } from './comments.actions';

const subject = ({ postId }: { postId: string }) => `post:${postId}`;
const reactions = ({ commentId }: { commentId: string }) => ({ id: commentId, fields: ['reactions'] });

export const commentWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: CommentsActions.addPendingComment,
    subject: ({ comment }) => subject({ postId: comment.parentId }),
    text: ({ comment }) => comment.body,
    apiDependency: GroupsApiService,
    request: ({ comment, clientMessageId }, api) =>
      api.createPostComment(comment.groupId ?? '', comment.parentId, {
        client_content_id: clientMessageId,
        body: comment.body,
        attachments: toAttachmentDTOs(comment.attachments.map(({ file }) => file)),
        device_language: getDeviceLanguage(),
      }),
    createdId: ({ comment_id: id }) => id,
    createdBy: [
      whenTold(RealTimeActions.commentCreated, ({ comment }) => [comment]),
      whenTold(CommentsActions.commentsLoaded, ({ comments }) => comments),
    ],
    onSuccess: (_, dto) => CommentsActions.pendingCommentSaved({ comment: fromPostCommentDto(dto) }),
    onFailure: ({ comment }) => CommentsActions.pendingCommentDeleted({ comment }),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.deleteComment,
    subject,
    changes: ({ commentId }) => ({ id: commentId, fields: ['deleted'] }),
    isRemoval: true,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId }, api) => api.deletePostComment(groupId, postId, commentId),
    onSuccess: (_, dto) => CommentsActions.deleteCommentSuccess({ deletedComment: fromPostCommentDto(dto) }),
    onFailure: (address, error) => CommentsActions.commentDeletedFailure({ ...address, error }),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.actorAddedReaction,
    subject,
    changes: reactions,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId, reaction }, api) =>
      api.addCommentReaction(groupId, postId, commentId, mapReactionTypeToDto(reaction)),
    onFailure: (reaction, error) => CommentsActions.actorAddedReactionFailure({ ...reaction, error }),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.actorRemovedReaction,
    subject,
    changes: reactions,
    isRemoval: true,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId }, api) => api.removeCommentReaction(groupId, postId, commentId),
    onFailure: (reaction, error) => CommentsActions.actorRemovedReactionFailure({ ...reaction, error }),
  }),
];
