import { type Provider } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { toAttachmentDTOs } from '@kavo/model/attachments/attachment.mapper';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { getDeviceLanguage } from '@kavo/platform/device/device-language';
import { CommentsActions } from './comments.actions';

export const commentWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: CommentsActions.addPendingComment,
    apiDependency: GroupsApiService,
    request: ({ comment, clientMessageId }, api) =>
      api.createPostComment(comment.groupId ?? '', comment.parentId, {
        client_content_id: clientMessageId,
        body: comment.body,
        attachments: toAttachmentDTOs(comment.attachments.map(({ file }) => file)),
        device_language: getDeviceLanguage(),
      }),
    onSuccess: (_, dto) => CommentsActions.pendingCommentSaved({ comment: fromPostCommentDto(dto) }),
    onFailure: ({ comment }) => CommentsActions.pendingCommentDeleted({ comment }),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.deleteComment,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId }, api) => api.deletePostComment(groupId, postId, commentId),
    onSuccess: (_, dto) => CommentsActions.deleteCommentSuccess({ deletedComment: fromPostCommentDto(dto) }),
    onFailure: (address) => CommentsActions.commentDeletedFailure(address),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.actorAddedReaction,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId, reaction }, api) =>
      api.addCommentReaction(groupId, postId, commentId, mapReactionTypeToDto(reaction)),
    onFailure: (reaction) => CommentsActions.actorAddedReactionFailure(reaction),
  }),
  provideOptimisticHandler({
    submitCreator: CommentsActions.actorRemovedReaction,
    apiDependency: GroupsApiService,
    request: ({ groupId, postId, commentId }, api) => api.removeCommentReaction(groupId, postId, commentId),
    onFailure: (reaction) => CommentsActions.actorRemovedReactionFailure(reaction),
  }),
];
