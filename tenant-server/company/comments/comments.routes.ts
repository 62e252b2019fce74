import {
  type CommentDTO,
  type CommentsPageDTO,
  type CommentTranslationDTO,
} from '../../../src/core-api/comment.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer } from '../../http/answer';
import { routes } from '../../http/routes';

export const commentRoutes = routes({
  'GET /api/v1/groups/{groupId}/posts/{postId}/comments': ({
    actor,
    params,
    query,
    company,
  }): CommentsPageDTO => company.comments.ofPost(actor, params.groupId, params.postId, query),
  'POST /api/v1/groups/{groupId}/posts/{postId}/comments': ({ actor, params, body, company }): CommentDTO =>
    company.comments.create(actor, params.groupId, params.postId, body()),
  'DELETE /api/v1/groups/{groupId}/posts/{postId}/comments/{id}': ({ actor, params, company }): CommentDTO =>
    company.comments.delete(actor, params.groupId, params.id),

  'POST /api/v1/groups/{groupId}/posts/{postId}/comments/{id}/translations': ({
    actor,
    params,
    body,
    company,
  }): CommentTranslationDTO | Answer => company.comments.translate(actor, params.groupId, params.id, body()),
  'GET /api/v1/groups/{groupId}/posts/{postId}/comments/{id}/reactions/users': ({
    actor,
    params,
    query,
    company,
  }): UserReactionsPageDTO => company.comments.reactingUsers(actor, params.groupId, params.id, query),
  'POST /api/v1/groups/{groupId}/posts/{postId}/comments/{id}/reactions/{type}/@me': ({
    actor,
    params,
    company,
  }): void =>
    company.comments.react(actor, params.groupId, params.id, params.type as ReactionTypeCoreApiModel),
  'DELETE /api/v1/groups/{groupId}/posts/{postId}/comments/{id}/reactions/@me': ({
    actor,
    params,
    company,
  }): void => company.comments.takeBackReaction(actor, params.groupId, params.id),
});
