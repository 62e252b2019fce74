import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { providePostsStore } from '../posts/provide-posts-store';
import { latest, startStore } from '../store.fixture';
import { BookmarksFacade } from './bookmarks.facade';
import { provideBookmarksStore } from './provide-bookmarks-store';

describe('saved posts', () => {
  it('are each saved for themselves; what is refused is taken back', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { request, shown } = startStore([providePostsStore(), provideBookmarksStore()]);
    const bookmarks = TestBed.inject(BookmarksFacade);
    const ids = latest(bookmarks.bookmarkIds$());
    (await request('GET', '/bookmarks')).flush([]);

    bookmarks.toggleBookmark('a', 'shift');
    bookmarks.toggleBookmark('b', 'shift');
    expect(ids()).toEqual(['b', 'a']);
    const [first, second] = await vi.waitFor(() => {
      const requests = TestBed.inject(HttpTestingController).match(({ method }) => method === 'POST');
      expect(requests).toHaveLength(2);
      return requests;
    });
    second?.flush(null, { status: 500, statusText: 'Broken' });
    first?.flush(null);

    expect(ids()).toEqual(['a']);
    expect(shown).toEqual(['kavoWeb.global.genericError', 'kavoWeb.posts.bookmarksSavedPost']);
  });

  it('stay when a list arrives that was asked for before', async () => {
    const { request } = startStore([providePostsStore(), provideBookmarksStore()]);
    const bookmarks = TestBed.inject(BookmarksFacade);
    const ids = latest(bookmarks.bookmarkIds$());
    const former = await request('GET', '/bookmarks');
    bookmarks.toggleBookmark('a', 'shift');
    expect(former.cancelled).toBe(true);
    (await request('POST', '/bookmarks')).flush(null);
    (await request('GET', '/bookmarks')).flush([{ post_id: 'a', group_id: 'shift' }]);
    expect(ids()).toEqual(['a']);
  });
});
