import { type Post } from '@kavo/model/posts/post';
import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { type PostsBeginning, type PostsPage } from '../posts/post-pages';

const createNewsfeedActions = (source: string) => ({
  initFeed: createAction(`[${source}] Init Feed`),
  cachedFeed: createAction(`[${source}] Cached Feed`),
  loadFeedHistory: createAction(`[${source}] Load Feed History`),
  feedLoadedFromNetwork: createAction(
    `[${source}] FeedLoaded From Network`,
    props<PostsPage | PostsBeginning>(),
  ),
  /** For so long that one is told; it may be tried further. */
  loadFailed: createAction(`[${source}] Load Failed`),
});

export type NewsfeedListActions = ReturnType<typeof createNewsfeedActions>;

/** The published posts of all groups that show theirs in the news. */
export const NewsfeedActions = {
  ...createNewsfeedActions('Newsfeed'),
  ...createActionGroup({
    source: 'Newsfeed',
    events: {
      'Init Highlights': emptyProps(),
      /** What came in while the live channel was lost. */
      'Newest Posts Loaded': props<PostsBeginning>(),
      /** Other groups than before show their posts here. */
      'Groups Changed': emptyProps(),
      'Add Post To Newsfeed': props<{ post: Post }>(),
      'Highlight position changed': props<{ postId: string }>(),
    },
  }),
};

export const ScheduledNewsfeedActions = createNewsfeedActions('Scheduled Newsfeed');
