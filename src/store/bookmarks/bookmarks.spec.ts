import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { providePostsStore } from '../posts/provide-posts-store';
import { latest, startStore } from '../store.fixture';
import { BookmarksFacade } from './bookmarks.facade';
import { bookmarkWrites } from './bookmarks.writes';
import { provideBookmarksStore } from './provide-bookmarks-store';

describe('saved posts', () => {
  const start = () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const started = startStore([providePostsStore(), provideBookmarksStore(), bookmarkWrites]);
    TestBed.inject(OptimisticContentHandlerService).init();
    const bookmarks = TestBed.inject(BookmarksFacade);
    return { ...started, bookmarks, ids: latest(bookmarks.bookmarkIds$()) };
  };

  beforeEach(() => pendingActionsTable.clearAll());

  it('are each saved for themselves; what is refused is taken back', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'warn').mockReturnValue();
    const { request, shown, bookmarks, ids } = start();
    (await request('GET', '/bookmarks')).flush([]);
    await vi.waitFor(() => expect(ids()).toEqual([]));

    bookmarks.toggleBookmark('a', 'shift');
    bookmarks.toggleBookmark('b', 'shift');
    expect(ids()).toEqual(['b', 'a']);
    const requests = await vi.waitFor(() => {
      const found = TestBed.inject(HttpTestingController).match(({ method }) => method === 'POST');
      expect(found).toHaveLength(2);
      return found;
    });
    requests[1]?.flush(null, { status: 400, statusText: 'Refused' });
    requests[0]?.flush(null);
    await vi.waitFor(() =>
      expect(shown.sort()).toEqual(['kavoWeb.global.genericError', 'kavoWeb.posts.bookmarksSavedPost']),
    );
    expect(ids()).toEqual(['a']);
  });

  it('show what is still on its way, whatever an older list says, and what another tab has saved', async () => {
    const first = start();
    first.bookmarks.toggleBookmark('a', 'shift');
    (await first.request('GET', '/bookmarks')).flush([]);
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(1));
    expect(first.ids()).toEqual(['a']);

    TestBed.resetTestingModule();
    const { bookmarks, ids, request } = start();
    (await request('GET', '/bookmarks')).flush([{ post_id: 'old', group_id: 'shift' }]);
    await vi.waitFor(() => expect(ids()).toEqual(['a', 'old']));
    dispatchEvent(new Event('blur'));
    dispatchEvent(new Event('focus'));
    const list = await request('GET', '/bookmarks');
    bookmarks.toggleBookmark('old', 'shift');
    list.flush(['old', 'elsewhere'].map((id) => ({ post_id: id, group_id: 'shift' })));
    expect(ids()).toEqual(['a', 'elsewhere']);
  });

  it('are asked for again when they were given up half-way', async () => {
    const { request, http, bookmarks } = start();
    const list = async (...ids: string[]) =>
      (await request('GET', '/bookmarks')).flush(ids.map((id) => ({ post_id: id, group_id: 'shift' })));
    const lookAgain = () => ['blur', 'focus'].forEach((name) => dispatchEvent(new Event(name)));
    await list();
    lookAgain();
    await list('elsewhere');
    const first = await request('GET', '/posts/elsewhere');
    // Whoever comes back to the window all the time asks only now and then.
    lookAgain();
    http.expectNone(({ url }) => url.endsWith('/bookmarks'));
    bookmarks.loadBookmarks();
    await list('elsewhere');
    expect(first.cancelled).toBe(true);
    await request('GET', '/posts/elsewhere');
  });
});
