import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type ActionReducer, createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { PostFeedActions } from '../posts/post-feed.actions';
import { joinBeginning, type PostsBeginning, type PostsPage } from '../posts/post-pages';
import { PostsActions, PostsApiActions } from '../posts/posts.actions';
import { NewsfeedActions, type NewsfeedListActions, ScheduledNewsfeedActions } from './newsfeed.actions';

interface NewsfeedState {
  postIds: string[];
  /** Of the next page. */
  networkCursor: string | null;
  loadingStatus: 'Loading' | 'Loaded' | 'Failed';
  historyStatus: 'HasMore' | 'EndReached';
  /** Other groups than before show their posts here, so the list has to begin anew. */
  isOutdated: boolean;
  idToGroupId: Record<string, string>;
  /** The post at which the highlights stand. */
  highlightScrollPosition: string | undefined;
}

const initialState: NewsfeedState = {
  postIds: [],
  networkCursor: null,
  loadingStatus: 'Loading',
  historyStatus: 'HasMore',
  isOutdated: false,
  idToGroupId: {},
  highlightScrollPosition: undefined,
};

const list = (state: NewsfeedState, postIds: string[], posts: readonly Post[]): NewsfeedState => ({
  ...state,
  postIds: [...new Set(postIds)],
  idToGroupId: { ...state.idToGroupId, ...Object.fromEntries(posts.map(({ id, groupId }) => [id, groupId])) },
});

const goOn = (state: NewsfeedState, { cursor, hasMore }: PostsPage): NewsfeedState => ({
  ...state,
  networkCursor: cursor,
  historyStatus: hasMore ? 'HasMore' : 'EndReached',
});

/** The next page follows the last post of the list, wherever that came from. */
const beginAnew = (state: NewsfeedState, beginning: PostsBeginning): NewsfeedState => {
  const { ids, isJoined } = joinBeginning(state.postIds, beginning);
  const listed = list(state, ids, beginning.posts);
  return isJoined ? listed : goOn(listed, beginning);
};

const receivePage = (state: NewsfeedState, page: PostsPage | PostsBeginning): NewsfeedState => ({
  ...('askedIds' in page
    ? beginAnew(state, page)
    : goOn(list(state, [...state.postIds, ...page.posts.map(({ id }) => id)], page.posts), page)),
  isOutdated: state.isOutdated && !('askedIds' in page && page.replacesAll),
  loadingStatus: 'Loaded',
});

const awaitPage = (state: NewsfeedState): NewsfeedState => ({ ...state, loadingStatus: 'Loading' });

const removePosts = (state: NewsfeedState, isGone: (postId: string) => boolean): NewsfeedState =>
  state.postIds.some(isGone) ? { ...state, postIds: state.postIds.filter((id) => !isGone(id)) } : state;

const removeGroup = (state: NewsfeedState, groupId: string) =>
  removePosts(state, (id) => state.idToGroupId[id] === groupId);

const createNewsfeedReducer = (actions: NewsfeedListActions) =>
  createReducer(
    initialState,
    on(actions.initFeed, actions.loadFeedHistory, awaitPage),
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
      : list(state, [post.id, ...state.postIds], [post]),
  ),
  on(NewsfeedActions.newestPostsLoaded, beginAnew),
  on(NewsfeedActions.groupsChanged, (state) => ({ ...state, isOutdated: true })),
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
