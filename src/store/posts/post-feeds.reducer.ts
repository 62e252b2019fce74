import { type Post } from '@kavo/model/posts/post';
import { emptyPostFeed, POST_FEED_PAGE_SIZE, type PostFeed, postFeedId } from '@kavo/model/posts/post-feed';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createFeatureSelector, createReducer, on } from '@ngrx/store';
import { PostFeedActions } from './post-feed.actions';
import { joinBeginning, type PostsBeginning, type PostsPage } from './post-pages';
import { PostsActions } from './posts.actions';

type PostFeedsState = Partial<Record<string, PostFeed>>;

const change = (state: PostFeedsState, feedId: string, map: (feed: PostFeed) => PostFeed): PostFeedsState => {
  const feed = state[feedId];
  return feed ? { ...state, [feedId]: map(feed) } : state;
};

/** The newest first; of two at the same moment the greater id. */
function merge(feed: PostFeed, posts: readonly Post[]): PostFeed {
  const added = posts.filter(({ id }) => !(id in feed.dateById));
  if (!added.length) {
    return feed;
  }
  const dateById = { ...feed.dateById };
  for (const post of added) {
    dateById[post.id] = (post.published ? post.publishedAt : post.scheduledAt) ?? post.createdAt;
  }
  const time = (id: string) => dateById[id]?.getTime() ?? 0;
  const ids = [...feed.ids, ...added.map(({ id }) => id)].sort(
    (a, b) => time(b) - time(a) || (a < b ? 1 : -1),
  );
  return { ...feed, ids, dateById };
}

const goOn = (feed: PostFeed, { cursor, hasMore }: PostsPage): PostFeed => ({
  ...feed,
  cursor: cursor ?? undefined,
  hasMore,
});

function receivePage(feed: PostFeed, page: PostsPage | PostsBeginning): PostFeed {
  const isBeginning = 'askedIds' in page;
  const merged = isBeginning ? beginAnew(feed, page) : merge(feed, page.posts);
  const shown = isBeginning ? Math.min(POST_FEED_PAGE_SIZE, merged.ids.length) : feed.currentSlice;
  return {
    ...goOn(merged, page),
    // A feed whose end was reached, or that was just asked for more, shows all it has.
    currentSlice: feed.hasMore ? shown : merged.ids.length,
    loading: false,
    hasFailed: false,
  };
}

function beginAnew(feed: PostFeed, beginning: PostsBeginning): PostFeed {
  const { ids: joinedIds, isJoined } = joinBeginning(feed.ids, beginning);
  const ids = new Set(joinedIds);
  const begun = addPosts(
    removePosts(
      feed,
      feed.ids.filter((id) => !ids.has(id)),
    ),
    beginning.posts.filter(({ id }) => ids.has(id)),
  );
  return isJoined ? begun : goOn(begun, beginning);
}

const empty = (state: PostFeedsState, groupId: string) =>
  [false, true].reduce(
    (feeds, isScheduled) =>
      change(feeds, postFeedId(groupId, isScheduled), ({ feedId }) => emptyPostFeed(feedId)),
    state,
  );

function removePosts(feed: PostFeed, goneIds: readonly string[]): PostFeed {
  const isGone = (id: string) => goneIds.includes(id);
  const dateById = Object.fromEntries(Object.entries(feed.dateById).filter(([id]) => !isGone(id)));
  const shown = feed.ids.slice(0, feed.currentSlice).filter((id) => !isGone(id));
  return { ...feed, dateById, ids: feed.ids.filter((id) => !isGone(id)), currentSlice: shown.length };
}

/** As many more are shown as came in, so that the last one in view stays. */
function addPosts(feed: PostFeed, posts: readonly Post[]): PostFeed {
  const merged = merge(feed, posts);
  return { ...merged, currentSlice: feed.currentSlice + merged.ids.length - feed.ids.length };
}

const receivePost = (state: PostFeedsState, { post }: { post: Post }) =>
  change(state, postFeedId(post.groupId, !post.published), (feed) => addPosts(feed, [post]));

/** A planned post that gets another time gets another place. */
const movePost = (state: PostFeedsState, { post }: { post: Post }) =>
  change(state, postFeedId(post.groupId, true), (feed) =>
    feed.ids.includes(post.id) && !post.published ? addPosts(removePosts(feed, [post.id]), [post]) : feed,
  );

const removePost = (state: PostFeedsState, { groupId, postId }: { groupId: string; postId: string }) =>
  [false, true].reduce(
    (feeds, isScheduled) =>
      change(feeds, postFeedId(groupId, isScheduled), (feed) => removePosts(feed, [postId])),
    state,
  );

const reducer = createReducer(
  {} as PostFeedsState,
  on(PostFeedActions.feedSelected, (state, { feedId }) => {
    const feed = state[feedId] ?? emptyPostFeed(feedId);
    const currentSlice = Math.min(feed.ids.length, POST_FEED_PAGE_SIZE);
    return {
      ...state,
      [feedId]: { ...feed, cursor: undefined, currentSlice, loading: true, hasFailed: false },
    };
  }),
  on(PostFeedActions.feedLoaded, (state, page) =>
    change(state, page.feedId, (feed) => receivePage(feed, page)),
  ),
  on(PostFeedActions.feedLoadMore, (state, { feedId }) =>
    change(state, feedId, (feed) =>
      feed.loading || !feed.hasMore
        ? feed
        : {
            ...feed,
            loading: true,
            hasFailed: false,
            hasMore: false,
            currentSlice: feed.currentSlice + POST_FEED_PAGE_SIZE,
          },
    ),
  ),
  on(PostFeedActions.feedLoadFailing, (state, { feedId }) =>
    // The next scroll to the end, or a tap on "Try again", asks anew.
    change(state, feedId, (feed) => ({ ...feed, loading: false, hasFailed: true, hasMore: !!feed.cursor })),
  ),
  on(PostFeedActions.newestPostsLoaded, (state, beginning) =>
    change(state, beginning.feedId, (feed) => beginAnew(feed, beginning)),
  ),
  on(PostFeedActions.groupDeleted, (state, { groupId }) => empty(state, groupId)),
  on(RealTimeActions.groupDeleted, (state, { group }) => empty(state, group.id)),
  on(PostFeedActions.postCreated, RealTimeActions.postCreated, receivePost),
  on(PostFeedActions.postUpdated, RealTimeActions.postUpdated, movePost),
  on(PostsActions.deletePostSuccess, RealTimeActions.postDeleted, removePost),
);

export const postFeedsFeature = createFeature({ name: 'post-feed', reducer });

export const selectPostFeeds = createFeatureSelector<PostFeedsState>(postFeedsFeature.name);
