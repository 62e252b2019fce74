import { type Provider } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { type Post } from '@kavo/model/posts/post';
import { fromSurveyChoiceDto } from '@kavo/model/posts/post.mapper';
import { toSurveyVoteDto } from '@kavo/model/posts/post.requests';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { map } from 'rxjs';
import { PostsActions, PostsApiActions } from './posts.actions';

const subject = ({ post }: { post: Post }) => `post:${post.id}`;
const reactions = ({ post }: { post: Post }) => ({ id: post.id, fields: ['reactions'] });

/** Reactions, votes and deletions show before the server knows of them. */
export const postWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: PostsActions.actorReacted,
    subject,
    changes: reactions,
    apiDependency: GroupsApiService,
    request: ({ post, reaction }, api) =>
      api.addPostReaction(post.groupId, post.id, mapReactionTypeToDto(reaction)),
    onFailure: (payload, error) => PostsApiActions.actorReactedFailure({ ...payload, error }),
  }),
  provideOptimisticHandler({
    submitCreator: PostsActions.actorDislikedPost,
    subject,
    changes: reactions,
    isRemoval: true,
    apiDependency: GroupsApiService,
    request: ({ post }, api) => api.removePostReaction(post.groupId, post.id),
    onFailure: (payload, error) => PostsApiActions.actorDislikedPostFailure({ ...payload, error }),
  }),
  provideOptimisticHandler({
    submitCreator: PostsActions.voteSurveyChoice,
    subject,
    changes: ({ post }) => ({ id: post.id, fields: ['surveyChoices'] }),
    apiDependency: GroupsApiService,
    request: ({ post, surveyChoices }, api) =>
      api.updateSurveyVotes(post.groupId, post.id, toSurveyVoteDto(surveyChoices)),
    onSuccess: ({ post }, { survey_choice_set: survey }) =>
      PostsApiActions.voteSurveyChoiceSuccess({
        post,
        surveyChoices: survey?.choices.map(fromSurveyChoiceDto) ?? [],
      }),
    onFailure: (payload, error) => PostsApiActions.voteSurveyChoiceFailure({ ...payload, error }),
  }),
  provideOptimisticHandler({
    submitCreator: PostsApiActions.deletePost,
    subject: ({ postId }) => `post:${postId}`,
    changes: ({ postId }) => ({ id: postId, fields: ['deleted'] }),
    isRemoval: true,
    apiDependency: GroupsApiService,
    // The answer has no body.
    request: ({ groupId, postId }, api) => api.deletePost(groupId, postId).pipe(map(() => true)),
    onSuccess: ({ groupId, postId }) => PostsActions.deletePostSuccess({ groupId, postId }),
    onFailure: ({ postId }) => PostsActions.deletePostFail({ postId }),
  }),
];
