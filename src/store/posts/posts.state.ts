import { type Records } from '@kavo/model/answers';
import { type Post } from '@kavo/model/posts/post';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const POSTS_FEATURE_KEY = 'posts';

/** Every post that was seen, whichever screen loaded it. Deleted ones stay, marked. */
export interface PostsState extends EntityState<Post> {
  loadingStatus: 'Loading' | 'Loaded';
  /** Those of the last visit, as they were read. */
  cached: Records<Post>;
  /** Whether the server has named them all, which brings their posts. */
  areHighlightsKnown: boolean;
}

export const postsAdapter = createEntityAdapter<Post>();

export const initialPostsState: PostsState = postsAdapter.getInitialState({
  loadingStatus: 'Loading',
  cached: {},
  areHighlightsKnown: false,
});
