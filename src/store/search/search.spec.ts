import { TestBed } from '@angular/core/testing';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { latest, startStore } from '../store.fixture';
import { SearchPostsFacade } from './search.facade';

const hit = (post_id: string) => ({
  post_id,
  group_id: 'shift',
  author_id: 'ada',
  created_at: '2026-03-01T10:00:00Z',
  title: post_id,
  body: '',
  published: true,
});
const answer = (ids: string[], has_more: boolean) => ({
  POST: { results: ids.map(hit), cursor: ids.at(-1), has_more },
});

describe('the search for posts', () => {
  it('shows what was found for the latest term, page by page, and looks again when it is opened again', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const { request } = startStore([]);
    const search = TestBed.inject(SearchPostsFacade);
    const found = latest(search.searchResultsPost$);
    const isLoading = latest(search.isLoading$);
    await vi.waitFor(() => expect(latest(search.isInitialized$)()).toBe(true));

    search.fetchSearchResults('a');
    expect(isLoading()).toBe(false);
    search.fetchSearchResults(`safety "week" 'helmet' „Halle 5“, 1,5 7 8 9 10`);
    const former = await request('POST', '/searches');
    expect((former.request.body as { search_strings: string[] }).search_strings).toEqual([
      ...['safety', 'week', 'helmet', 'Halle', '5', '1,5', '7', '8', '9'],
    ]);
    search.fetchSearchResults('forklift');
    expect(former.cancelled).toBe(true);
    (await request('POST', '/searches')).flush(answer(['a', 'b'], true));
    search.loadMore();
    const next = await request('POST', '/searches');
    expect(next.request.body).toMatchObject({ search_options: { POST: { cursor: 'b' } } });
    const older = Array.from({ length: 20 }, (_, index) => `${index}`);
    next.flush(answer(['b', ...older], false));

    expect(found()?.map(({ id }) => id)).toEqual(['a', 'b', ...older]);
    expect([isLoading(), latest(search.hasMorePostResults$)()]).toEqual([false, false]);

    // Who opens it again reads on, wherever in what is held, and then has what has come since.
    search.searchAgain();
    const again = await request('POST', '/searches');
    expect(again.request.body).toMatchObject({ search_options: { POST: { cursor: null, count: 22 } } });
    expect(found()).toHaveLength(22);
    again.flush(answer(['new', 'a', 'b'], false));
    expect(found()?.map(({ id }) => id)).toEqual(['new', 'a', 'b']);
  });
});
