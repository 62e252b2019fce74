import { type Asked, takeAnswer } from '@kavo/model/answers';
import { emptyPost, type Post, type SurveyChoiceUpdate } from '@kavo/model/posts/post';
import { type PostContent } from '@kavo/model/posts/post.requests';
import {
  actorReaction,
  addActorReaction,
  receiveReactions,
  removeActorReaction,
  restoreActorReaction,
} from '@kavo/model/reaction-changes';
import { type PostReactionUpdate } from '@kavo/model/reactions';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, on } from '@ngrx/store';
import { PostFeedActions } from './post-feed.actions';
import { PostsActions, PostsApiActions } from './posts.actions';
import { initialPostsState, POSTS_FEATURE_KEY, postsAdapter, type PostsState } from './posts.state';

const change = (state: PostsState, id: string, map: (post: Post) => Partial<Post>): PostsState => {
  const post = state.entities[id];
  return post ? postsAdapter.updateOne({ id, changes: map(post) }, state) : state;
};

/** Also one that is not held: a page on its way may still bring it. */
const markDeleted = (state: PostsState, { postId, groupId }: { postId: string; groupId: string }) =>
  postsAdapter.upsertOne({ ...(state.entities[postId] ?? emptyPost(postId, groupId)), deleted: true }, state);

const markGroupDeleted = (state: PostsState, groupId: string) =>
  postsAdapter.map((post) => (post.groupId === groupId ? { ...post, deleted: true } : post), state);

const receive = (state: PostsState, reaction: PostReactionUpdate, isRemoval: boolean) =>
  change(state, reaction.postId, ({ reactions }) => ({
    reactions: receiveReactions(reactions, reaction, currentActor.id, isRemoval),
  }));

/** An edit changes what was written, not what others have made of it. */
const edit = (state: PostsState, { post }: { post: Post }) =>
  change(state, post.id, (): Partial<Post> & EveryFieldOf<PostContent> => ({
    title: post.title,
    formattedBody: post.formattedBody,
    body: post.body,
    attachments: post.attachments,
    updatedAt: post.updatedAt,
    interactionEnabled: post.interactionEnabled,
    language: post.language,
    scheduledAt: post.scheduledAt,
    surveyChoices: post.surveyChoices,
    highlightedUntil: post.highlightedUntil,
  }));

/** Titles stay: the choices that come from a vote may be translated ones. */
const takeVote =
  (
    choices: readonly SurveyChoiceUpdate[] = [],
    fields: (keyof SurveyChoiceUpdate)[],
    votingLoading: boolean,
  ) =>
  ({ surveyChoices }: Post): Partial<Post> => ({
    votingLoading,
    surveyChoices: surveyChoices?.map((held) => {
      const choice = choices.find(({ id }) => id === held.id);
      const news = choice && fields.filter((field) => choice[field] !== undefined);
      return news ? { ...held, ...Object.fromEntries(news.map((field) => [field, choice[field]])) } : held;
    }),
  });

const COUNTS: (keyof SurveyChoiceUpdate)[] = ['voteCountAbsolute', 'voteCountPercent'];

const hasSameMarks = ({ surveyChoices }: Post, choices: readonly SurveyChoiceUpdate[]) =>
  !!surveyChoices?.every(
    ({ id, checked }) => choices.find((choice) => choice.id === id)?.checked === checked,
  );

/** What is translated. In the same words a link may lead elsewhere, and a survey may have been replaced. */
const original = ({ title, body, formattedBody, surveyChoices }: Post) => [
  ...[title, body, formattedBody],
  surveyChoices?.map((choice) => [choice.id, choice.title]),
];

/** Answers bring no translation; the one that is there holds as long as the original does. */
const keepTranslation = (held: Post | undefined, taken: Post): Post =>
  held && held !== taken && deepEqual(original(held), original(taken))
    ? { ...taken, translation: held.translation }
    : taken;

const take = (state: PostsState, posts: readonly Post[], asked: Asked<Post>): PostsState =>
  postsAdapter.setMany(
    posts.map((post) => {
      const held = state.entities[post.id];
      return keepTranslation(held, takeAnswer(held, post, asked[post.id]));
    }),
    state,
  );

/** One that is planned isn't among the highlights yet. */
const endHighlight = (post: Post): Post => (post.published ? { ...post, highlightedUntil: undefined } : post);

const reducer = createReducer(
  initialPostsState,
  on(PostsActions.upsertManyPosts, (state, { posts, asked }) => ({
    ...take(state, posts, asked),
    loadingStatus: 'Loaded' as const,
  })),
  on(PostsActions.upsertSinglePost, (state, { post, asked }) => take(state, [post], asked)),
  // Nobody told of the end of a highlight while the live channel was lost.
  on(PostsActions.highlightsLoaded, (state, { postIds, asked }) =>
    postsAdapter.map(
      (post) =>
        post.highlightedUntil &&
        post.highlightedUntil === asked[post.id]?.highlightedUntil &&
        !postIds.includes(post.id)
          ? endHighlight(post)
          : post,
      { ...state, areHighlightsKnown: true },
    ),
  ),
  on(PostsActions.groupPostsLoadedFromCache, (state, { loadedState: { entities: cached } }) =>
    // What has arrived meanwhile is newer, and has all the highlights once they are known.
    postsAdapter.setMany(
      Object.values(cached)
        .filter((post) => post !== undefined)
        .map((post) =>
          keepTranslation(
            post,
            state.entities[post.id] ?? (state.areHighlightsKnown ? endHighlight(post) : post),
          ),
        ),
      { ...state, cached },
    ),
  ),
  // Others may have reacted to it before its author's own request was answered.
  on(PostFeedActions.postCreated, (state, { post }) => take(state, [post], {})),
  on(RealTimeActions.postCreated, (state, { post }) => postsAdapter.upsertOne(post, state)),
  on(PostFeedActions.postUpdated, RealTimeActions.postUpdated, edit),
  on(
    PostsApiActions.deletePost,
    PostsApiActions.postNotFound,
    PostsActions.deletePostSuccess,
    RealTimeActions.postDeleted,
    markDeleted,
  ),
  on(PostsActions.unsentDeletionsFound, (state, { postIds }) =>
    postsAdapter.updateMany(
      postIds.map((id) => ({ id, changes: { deleted: true } })),
      state,
    ),
  ),
  on(PostsActions.deletePostFail, (state, { postId }) => change(state, postId, () => ({ deleted: false }))),
  on(PostFeedActions.groupDeleted, (state, { groupId }) => markGroupDeleted(state, groupId)),
  on(RealTimeActions.groupDeleted, (state, { group }) => markGroupDeleted(state, group.id)),
  // That its posts can be liked and commented on, or no more, is told of the group alone.
  on(RealTimeActions.groupUpdated, (state, { group }) =>
    postsAdapter.map(
      (post) =>
        post.groupId === group.id && post.interactionEnabled !== group.postInteractionFeaturesEnabled
          ? { ...post, interactionEnabled: group.postInteractionFeaturesEnabled }
          : post,
      state,
    ),
  ),
  on(RealTimeActions.commentCreated, (state, { comment }) =>
    change(state, comment.parentId, ({ commentsCount }) => ({ commentsCount: commentsCount + 1 })),
  ),
  on(RealTimeActions.commentDeleted, (state, { deletedComment }) =>
    change(state, deletedComment.parentId, ({ commentsCount }) => ({
      commentsCount: Math.max(0, commentsCount - 1),
    })),
  ),
  on(PostsActions.actorReacted, (state, { post, reaction }) =>
    change(state, post.id, ({ reactions }) => ({ reactions: addActorReaction(reactions, reaction) })),
  ),
  on(PostsActions.actorDislikedPost, (state, { post, reaction }) =>
    change(state, post.id, ({ reactions }) => ({ reactions: removeActorReaction(reactions, reaction) })),
  ),
  // The payload holds the post as it was before.
  on(PostsApiActions.actorReactedFailure, (state, { post, reaction }) =>
    change(state, post.id, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, reaction, actorReaction(post.reactions)),
    })),
  ),
  on(PostsApiActions.actorDislikedPostFailure, (state, { post, reaction }) =>
    change(state, post.id, ({ reactions }) => ({
      reactions: restoreActorReaction(reactions, undefined, reaction),
    })),
  ),
  on(RealTimeActions.updateReactionsOnPosts, (state, { reaction }) => receive(state, reaction, false)),
  on(RealTimeActions.removeReactionsOnPosts, (state, { reaction }) => receive(state, reaction, true)),
  on(RealTimeActions.updateSurveyChoices, (state, { postId, surveyChoicesUpdates: updates }) =>
    change(state, postId, (post) => {
      // Somebody else's vote may have been counted before the own one got there.
      const isAwaited = !!post.votingLoading && !hasSameMarks(post, updates);
      return takeVote(updates, isAwaited ? COUNTS : [...COUNTS, 'checked'], isAwaited)(post);
    }),
  ),
  on(PostsActions.translatePost, (state, { postId }) =>
    change(state, postId, () => ({ translation: { status: 'PENDING' } })),
  ),
  on(PostsApiActions.updateTranslatePostStatus, (state, { postId, status }) =>
    change(state, postId, () => ({ translation: { status } })),
  ),
  on(PostsApiActions.translatePostComplete, (state, { postId, translation }) =>
    change(state, postId, () => ({
      translation: { ...translation, status: 'SUCCESS', showTranslation: true },
    })),
  ),
  on(PostsActions.updateShowTranslation, (state, { id, showTranslation }) =>
    change(state, id, ({ translation }) => ({ translation: { ...translation, showTranslation } })),
  ),
  on(PostsActions.voteSurveyChoice, (state, { post, surveyChoices }) =>
    change(state, post.id, takeVote(surveyChoices, ['checked'], true)),
  ),
  on(PostsApiActions.voteSurveyChoiceSuccess, (state, { post: { id }, surveyChoices }) =>
    change(state, id, (post) =>
      // Where the vote was told live before, the answer is older than what has been told since.
      post.votingLoading || !hasSameMarks(post, surveyChoices)
        ? takeVote(surveyChoices, [...COUNTS, 'checked'], false)(post)
        : {},
    ),
  ),
  on(PostsApiActions.voteSurveyChoiceFailure, (state, { post }) =>
    change(state, post.id, takeVote(post.surveyChoices, ['checked'], false)),
  ),
);

export const postsFeature = createFeature({ name: POSTS_FEATURE_KEY, reducer });
