import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { defer, distinctUntilChanged, map, type Observable, take } from 'rxjs';
import { type Bookmark, BookmarksActions } from './bookmarks.actions';
import { bookmarksFeature } from './bookmarks.reducer';

@Injectable({ providedIn: 'root' })
export class BookmarksFacade {
  private readonly store = inject(Store);

  readonly isLoading = this.store.select(bookmarksFeature.selectIsLoading);
  readonly hasFailed = this.store.select(bookmarksFeature.selectHasFailed);

  /** The latest first, of one group or of all. */
  bookmarkIds$(groupId?: string | null): Observable<string[]> {
    return defer(() => {
      this.store.dispatch(BookmarksActions.savedPostsOpened());
      this.fetchBookmarkedPosts();
      return this.getBookmarks(groupId).pipe(
        map((bookmarks) => bookmarks.map(({ postId }) => postId).reverse()),
      );
    });
  }

  /** Loads the list unless it is there. */
  fetchBookmarkedPosts(): void {
    this.store
      .select(bookmarksFeature.selectInitialized)
      .pipe(take(1))
      .subscribe((isLoaded) => !isLoaded && this.loadBookmarks());
  }

  loadBookmarks(): void {
    this.store.dispatch(BookmarksActions.bookmarksLoadRequested());
  }

  getBookmarks(groupId?: string | null): Observable<Bookmark[]> {
    return this.store
      .select(bookmarksFeature.selectAll)
      .pipe(map((all) => (groupId ? all.filter((each) => each.groupId === groupId) : all)));
  }

  getBookmarksCount(groupId?: string | null): Observable<number> {
    return this.getBookmarks(groupId).pipe(
      map(({ length }) => length),
      distinctUntilChanged(),
    );
  }

  isBookmarked(postId: string): Observable<boolean> {
    return this.store.select((state) => postId in bookmarksFeature.selectEntities(state));
  }

  toggleBookmark(postId: string, groupId: string): void {
    this.store.dispatch(BookmarksActions.bookmarkToggled({ postId, groupId }));
  }
}
