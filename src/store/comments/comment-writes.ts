import { type Provider, type Type } from '@angular/core';
import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { type Comment } from '@kavo/model/comments/comment';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { type Observable } from 'rxjs';
import { type CommentActions, type CommentAddress } from './comment.actions';

type ReactionDto = ReturnType<typeof mapReactionTypeToDto>;

interface CommentWrites<Api> {
  actions: CommentActions;
  /** Reads new comments from the live message. */
  told: ReturnType<typeof whenTold>;
  /** What the comments are about. */
  kind: 'post' | 'task';
  readComment: (dto: CommentDTO) => Comment;
  apiDependency: Type<Api> | { load: () => Promise<Type<Api>> };
  create: (api: Api, comment: Comment & { clientMessageId: string }) => Observable<CommentDTO>;
  delete: (api: Api, address: CommentAddress) => Observable<CommentDTO>;
  react: (api: Api, address: CommentAddress, reaction: ReactionDto) => Observable<unknown>;
  takeReactionBack: (api: Api, address: CommentAddress) => Observable<unknown>;
}

const reactions = ({ commentId }: CommentAddress) => ({ id: commentId, fields: ['reactions'] });

/** How comments, their deletions and reactions reach the server. */
export function provideCommentWrites<Api>({
  actions,
  told,
  kind,
  readComment,
  apiDependency,
  ...requests
}: CommentWrites<Api>): Provider[] {
  const subject = ({ postId, taskId }: Omit<CommentAddress, 'commentId'>) => `${kind}:${postId ?? taskId}`;

  return [
    provideOptimisticHandler({
      submitCreator: actions.addPendingComment,
      subject: ({ comment }) => subject({ postId: comment.parentId }),
      text: ({ comment }) => comment.body,
      apiDependency,
      request: ({ comment, clientMessageId }, api) => requests.create(api, { ...comment, clientMessageId }),
      createdId: ({ comment_id: id }) => id,
      createdBy: [told, whenTold(actions.commentsLoaded, ({ comments }) => comments)],
      onSuccess: (_, dto) => actions.pendingCommentSaved({ comment: readComment(dto) }),
      onFailure: ({ comment }) => actions.pendingCommentDeleted({ comment }),
    }),
    provideOptimisticHandler({
      submitCreator: actions.deleteComment,
      subject,
      changes: ({ commentId }) => ({ id: commentId, fields: ['deleted'] }),
      isRemoval: true,
      apiDependency,
      request: (address, api) => requests.delete(api, address),
      onSuccess: (_, dto) => actions.deleteCommentSuccess({ deletedComment: readComment(dto) }),
      onFailure: (address, error) => actions.commentDeletedFailure({ ...address, error }),
    }),
    provideOptimisticHandler({
      submitCreator: actions.actorAddedReaction,
      subject,
      changes: reactions,
      apiDependency,
      request: ({ reaction, ...address }, api) =>
        requests.react(api, address, mapReactionTypeToDto(reaction)),
      onFailure: (reaction, error) => actions.actorAddedReactionFailure({ ...reaction, error }),
    }),
    provideOptimisticHandler({
      submitCreator: actions.actorRemovedReaction,
      subject,
      changes: reactions,
      isRemoval: true,
      apiDependency,
      request: (address, api) => requests.takeReactionBack(api, address),
      onFailure: (reaction, error) => actions.actorRemovedReactionFailure({ ...reaction, error }),
    }),
  ];
}
