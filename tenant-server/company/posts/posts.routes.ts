/*
 * Ties the HTTP calls about posts to the company that answers them. Each handler takes the acting
 * user and whatever else it needs from the path, the query or the body, and hands it to
 * company.posts, postAnswers, readMarks or bookmarks. What comes back is returned as it is, and
 * handlers declared as void have nothing to tell. The handlers check no rights themselves: in
 * Posts and ReadMarks the methods refuse with a status such as 403 or 404.
 */
import { type PostSeenCountDTO } from '../../../src/core-api/external-post/external-post.dto';
import {
  type PostDTO,
  type PostsPageDTO,
  type PostTranslationDTO,
  type SurveyVoteAnswerDTO,
} from '../../../src/core-api/groups/posts.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type PostBookmark, type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer } from '../../http/answer';
import { routes } from '../../http/routes';

/**
 * The body is a function, called just where a handler needs what was sent. Reading, changing and
 * deleting a post pass the group’s id as well as the post’s, because Posts looks up the actor’s
 * role in that group and answers 404 when the post belongs to another one. The count of views has
 * no group in its path, so readMarks.postCount takes the group from the post itself.
 */
export const postRoutes = routes({
  'GET /api/v1/content/newsfeed': ({ actor, query, company }): PostsPageDTO =>
    company.posts.newsFeed(actor, query),
  'POST /api/v1/content/newsfeed/last-seen': ({ actor, body, company }): void =>
    company.readMarks.markNewsFeed(actor, body()),

  'GET /api/v1/groups/{groupId}/posts': ({ actor, params, query, company }): PostsPageDTO =>
    company.posts.ofGroup(actor, params.groupId, query),
  'POST /api/v1/groups/{groupId}/posts': ({ actor, params, body, company }): PostDTO =>
    company.posts.create(actor, params.groupId, body()),
  'GET /api/v1/groups/{groupId}/posts/{id}': ({ actor, params, company }): PostDTO =>
    company.posts.get(actor, params.groupId, params.id),
  'PUT /api/v1/groups/{groupId}/posts/{id}': ({ actor, params, body, company }): PostDTO =>
    company.posts.change(actor, params.groupId, params.id, body()),
  'DELETE /api/v1/groups/{groupId}/posts/{id}': ({ actor, params, company }): void =>
    company.posts.delete(actor, params.groupId, params.id),

  'PUT /api/v1/groups/{groupId}/posts/{id}/surveys/votes': ({
    actor,
    params,
    body,
    company,
  }): SurveyVoteAnswerDTO => company.postAnswers.vote(actor, params.groupId, params.id, body()),
  'POST /api/v1/groups/{groupId}/posts/{id}/translations': ({
    actor,
    params,
    body,
    company,
  }): PostTranslationDTO | Answer => company.postAnswers.translate(actor, params.groupId, params.id, body()),
  'GET /api/v1/groups/{groupId}/posts/{id}/reactions-v2/users': ({
    actor,
    params,
    query,
    company,
  }): UserReactionsPageDTO => company.postAnswers.reactingUsers(actor, params.groupId, params.id, query),
  'POST /api/v1/groups/{groupId}/posts/{id}/reactions/{type}/@me': ({ actor, params, company }): void =>
    company.postAnswers.react(actor, params.groupId, params.id, params.type as ReactionTypeCoreApiModel),
  'DELETE /api/v1/groups/{groupId}/posts/{id}/reactions/@me': ({ actor, params, company }): void =>
    company.postAnswers.takeBackReaction(actor, params.groupId, params.id),

  'POST /api/v1/post-seens': ({ actor, body, company }): void => company.readMarks.markPosts(actor, body()),
  'GET /api/external/post/v1/posts/{id}/post-seen-count': ({ actor, params, company }): PostSeenCountDTO =>
    company.readMarks.postCount(actor, params.id),

  'GET /api/v2/users/@me/bookmarks': ({ actor, company }): PostBookmark[] => company.bookmarks.of(actor),
  'POST /api/v2/users/@me/bookmarks': ({ actor, body, company }): void =>
    company.bookmarks.add(actor, body()),
  'DELETE /api/v2/users/@me/bookmarks/{id}': ({ actor, params, company }): void =>
    company.bookmarks.remove(actor, params.id),
});
