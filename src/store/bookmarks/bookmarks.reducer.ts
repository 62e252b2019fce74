import { takeIds } from '@kavo/model/answers';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { PostsActions } from '../posts/posts.actions';
import { type Bookmark, BookmarksActions } from './bookmarks.actions';

interface BookmarksState extends EntityState<Bookmark> {
  /** The list, or the posts in it. */
  isLoading: boolean;
  isOpen: boolean;
  /** Whether the list has been loaded since the app started. */
  initialized: boolean;
  hasFailed: boolean;
}

const adapter = createEntityAdapter<Bookmark>({ selectId: ({ postId }) => postId });

const reducer = createReducer(
  adapter.getInitialState({
    isLoading: false,
    isOpen: false,
    initialized: false,
    hasFailed: false,
  }) as BookmarksState,
  on(BookmarksActions.bookmarksLoadRequested, (state) => ({ ...state, isLoading: true, hasFailed: false })),
  on(BookmarksActions.bookmarksLoaded, (state, { bookmarks, asked }) => {
    const known = { ...state.entities, ...adapter.setAll(bookmarks, state).entities };
    // The list ends with the newest.
    const [held, loaded] = [adapter.getSelectors().selectAll(state), bookmarks].map((list) =>
      list.map(({ postId }) => postId).reverse(),
    );
    const ids = takeIds(held ?? [], loaded ?? [], asked).reverse();
    return adapter.setAll(
      ids.flatMap((id) => known[id] ?? []),
      // Their posts are still to come.
      { ...state, initialized: true, isLoading: state.isLoading || state.hasFailed, hasFailed: false },
    );
  }),
  on(BookmarksActions.savedPostsOpened, (state) => ({ ...state, isOpen: true })),
  on(BookmarksActions.savedPostsLoaded, (state) => ({ ...state, isLoading: false })),
  on(BookmarksActions.bookmarksLoadFailed, (state) => ({ ...state, isLoading: false, hasFailed: true })),
  on(BookmarksActions.bookmarkAdded, BookmarksActions.removeRefused, (state, { postId, groupId }) =>
    adapter.addOne({ postId, groupId }, state),
  ),
  on(
    BookmarksActions.bookmarkRemoved,
    BookmarksActions.addRefused,
    BookmarksActions.postGone,
    PostsActions.deletePostSuccess,
    RealTimeActions.postDeleted,
    (state, { postId }) => adapter.removeOne(postId, state),
  ),
);

export const bookmarksFeature = createFeature({
  name: 'bookmarks',
  reducer,
  extraSelectors: ({ selectIds, selectEntities }) => ({
    selectAll: createSelector(selectIds, selectEntities, (ids, bookmarks) =>
      ids.flatMap((id) => bookmarks[id] ?? []),
    ),
  }),
});
