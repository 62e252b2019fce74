import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type ActionReducer, createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { PostFeedActions } from '../posts/post-feed.actions';
import { PostsActions, PostsApiActions } from '../posts/posts.actions';
import {
  NewsfeedActions,
  type NewsfeedListActions,
  type NewsfeedPage,
  ScheduledNewsfeedActions,
} from './newsfeed.actions';

interface NewsfeedState {
  postIds: string[];
  /** Of the next page; none means that the first one is on its way. */
  networkCursor: string | null;
  loadingStatus: 'Loading' | 'Loaded' | 'Failed';
  historyStatus: NewsfeedPage['status'];
  idToGroupId: Record<string, string>;
  /** New ones since a page was asked for: its answer may not know of them. */
  addedIds: string[];
  /** The post at which the highlights stand. */
  highlightScrollPosition: string | undefined;
}

const initialState: NewsfeedState = {
  postIds: [],
  networkCursor: null,
  loadingStatus: 'Loading',
  historyStatus: 'HasMore',
  idToGroupId: {},
  addedIds: [],
  highlightScrollPosition: undefined,
};

const list = (state: NewsfeedState, postIds: string[], posts: readonly Post[]): NewsfeedState => ({
  ...state,
  postIds: [...new Set(postIds)],
  idToGroupId: { ...state.idToGroupId, ...Object.fromEntries(posts.map(({ id, groupId }) => [id, groupId])) },
});

const idsOf = (posts: readonly Post[]) => posts.map(({ id }) => id);

const awaitPage = { loadingStatus: 'Loading' as const, addedIds: [] };

/** The first page begins the list anew: between it and older ones there may be more. */
const receivePage = (state: NewsfeedState, { posts, cursor, status }: NewsfeedPage): NewsfeedState => {
  const held = state.networkCursor
    ? state.postIds
    : state.postIds.filter((id) => state.addedIds.includes(id));
  return {
    ...list(state, [...held, ...idsOf(posts)], posts),
    networkCursor: cursor,
    loadingStatus: 'Loaded',
    historyStatus: status,
  };
};

const removePosts = (state: NewsfeedState, isGone: (postId: string) => boolean): NewsfeedState =>
  state.postIds.some(isGone) ? { ...state, postIds: state.postIds.filter((id) => !isGone(id)) } : state;

const removeGroup = (state: NewsfeedState, groupId: string) =>
  removePosts(state, (id) => state.idToGroupId[id] === groupId);

const createNewsfeedReducer = (actions: NewsfeedListActions) =>
  createReducer(
    initialState,
    on(actions.initFeed, (state) => ({ ...state, ...awaitPage, networkCursor: null })),
    on(actions.loadFeedHistory, (state) => ({ ...state, ...awaitPage })),
    on(actions.feedLoadedFromNetwork, receivePage),
    on(actions.loadFailed, (state) => ({ ...state, loadingStatus: 'Failed' as const })),
    on(
      PostsActions.deletePostSuccess,
      PostsApiActions.postNotFound,
      RealTimeActions.postDeleted,
      (state, { postId }) => removePosts(state, (id) => id === postId),
    ),
    on(PostFeedActions.groupDeleted, (state, { groupId }) => removeGroup(state, groupId)),
    on(RealTimeActions.groupDeleted, (state, { group }) => removeGroup(state, group.id)),
  );

const scheduledReducer = createNewsfeedReducer(ScheduledNewsfeedActions);
const publishedReducer = createNewsfeedReducer(NewsfeedActions);
const newsReducer = createReducer(
  initialState,
  on(NewsfeedActions.addPostToNewsfeed, (state, { post }) =>
    !post.published || state.postIds.includes(post.id)
      ? state
      : { ...list(state, [post.id, ...state.postIds], [post]), addedIds: [...state.addedIds, post.id] },
  ),
  on(NewsfeedActions.newestPostsLoaded, (state, { posts, goneIds }) => {
    const missedIds = idsOf(posts);
    const held = state.postIds.filter((id) => !goneIds.includes(id));
    const live = held.slice(
      0,
      Math.max(
        0,
        held.findIndex((id) => missedIds.includes(id)),
      ),
    );
    return list(state, [...live, ...missedIds, ...held], posts);
  }),
  on(NewsfeedActions.highlightPositionChanged, (state, { postId }) => ({
    ...state,
    highlightScrollPosition: postId,
  })),
);

const newsfeedReducer: ActionReducer<NewsfeedState> = (state, action) =>
  newsReducer(publishedReducer(state, action), action);

export const newsfeedFeature = createFeature({ name: 'newsfeed', reducer: newsfeedReducer });

export const scheduledNewsfeedFeature = createFeature({
  name: 'scheduled-newsfeed',
  reducer: scheduledReducer,
  extraSelectors: ({ selectPostIds }) => ({
    selectCount: createSelector(selectPostIds, ({ length }) => length),
  }),
});
