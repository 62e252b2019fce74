import { HttpErrorResponse } from '@angular/common/http';
import { Subject, throwError, type Observable } from 'rxjs';
import { PaginationStore, type SearchPage } from './pagination-store';

describe('PaginationStore', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  type Search = (query: { searchTerm: string; cursor?: string | null }) => Observable<SearchPage<string>>;

  function start(onSearch?: Search) {
    const store = new PaginationStore<string>();
    const asked: string[] = [];
    let answers = new Subject<SearchPage<string>>();
    let results: string[] = [];
    let isLoading = false;
    store.results$.subscribe((value) => (results = value));
    store.loading$.subscribe((value) => (isLoading = value));
    const connect = (name = '') => {
      store.connect({
        onSearch: (query) => {
          asked.push(`${name}${query.searchTerm}${query.cursor ? ` after ${query.cursor}` : ''}`);
          answers = new Subject();
          return onSearch?.(query) ?? answers;
        },
        onLocalFilter: (items, term) => items.filter((item) => item.includes(term)),
      });
    };
    connect();
    return {
      store,
      asked,
      connect,
      type: (term: string, pause = 500) => {
        store.updateSearchTerm(term);
        vi.advanceTimersByTime(pause);
      },
      answer: (searchTerm: string, page: string[], cursor?: string) => {
        // The next page may be asked for at once.
        const asked = answers;
        asked.next({ results: page, cursor, hasMore: !!cursor, searchTerm });
        asked.complete();
      },
      shown: () => (isLoading ? [...results, '…'] : results),
    };
  }

  it('asks for page after page, and filters by itself once it has all', () => {
    const { store, asked, type, answer, shown } = start();
    vi.advanceTimersByTime(500);
    answer('', ['anna', 'ben'], 'ben');
    store.loadMore();
    store.loadMore();
    expect(shown()).toEqual(['anna', 'ben', '…']);
    answer('', ['bert']);
    store.loadMore();
    expect(shown()).toEqual(['anna', 'ben', 'bert']);

    type('be', 0);
    store.updateOne({ id: 'ben', updateFn: () => 'benno' });
    store.removeOne('bert');
    expect(shown()).toEqual(['benno']);
    type('b', 0);
    expect(shown()).toEqual(['benno']);
    expect(asked).toEqual(['', ' after ben']);
  });

  it('drops what is on its way for an earlier term, also when it filters by itself', () => {
    const { asked, type, answer, shown } = start();
    type('an');
    answer('an', ['anna', 'andy']);
    type('be', 100);
    type('ann', 1000);
    expect(shown()).toEqual(['anna']);
    type('b');
    type('an', 0);
    answer('b', ['ben']);
    expect(shown()).toEqual(['anna', 'andy']);
    expect(asked).toEqual(['an', 'b']);
  });

  it('shows at once who fits among those at hand, and that others may follow', () => {
    const { type, answer, shown } = start();
    vi.advanceTimersByTime(500);
    answer('', ['anna', 'ben'], 'ben');
    type('a', 0);
    expect(shown()).toEqual(['anna', '…']);
    type('c');
    expect(shown()).toEqual(['…']);
    answer('c', ['carl']);
    expect(shown()).toEqual(['carl']);
    type('', 0);
    expect(shown()).toEqual(['carl', '…']);
  });

  it('begins anew when it is told to, whatever it is doing', () => {
    const { store, asked, type, answer, shown } = start();
    vi.advanceTimersByTime(500);
    answer('', ['anna'], 'anna');
    store.loadMore();
    store.loadFirstPage();
    store.retry();
    answer('', ['adam']);
    expect(shown()).toEqual(['adam']);
    type('an', 0);
    store.loadFirstPage();
    answer('an', ['anna', 'anton']);
    expect(shown()).toEqual(['anna', 'anton']);
    expect(asked).toEqual(['', ' after anna', '', '', 'an']);
  });

  it('brings all that is shown up to date at once', () => {
    const { store, asked, answer, shown } = start();
    vi.advanceTimersByTime(500);
    answer('', ['adam', 'anna'], 'anna');
    store.loadMore();
    answer('', ['ben', 'carl'], 'carl');

    let isDone = false;
    store.refresh().subscribe({ complete: () => (isDone = true) });
    answer('', ['anna', 'ben'], 'ben');
    expect(shown()).toEqual(['adam', 'anna', 'ben', 'carl']);
    // Whoever comes to the end meanwhile need not wait for that.
    store.loadMore();
    answer('', ['dora'], 'dora');
    expect(shown()).toEqual(['adam', 'anna', 'ben', 'carl', 'dora']);
    answer('', ['anna', 'ben', 'carl'], 'carl');
    expect(isDone).toBe(false);
    answer('', ['dora', 'emil']);
    expect(shown()).toEqual(['anna', 'ben', 'carl', 'dora', 'emil']);
    expect(isDone).toBe(true);
    expect(asked.splice(4)).toEqual([' after carl', '', ' after carl']);
    expect(asked).toEqual(['', ' after anna', '', ' after ben']);
  });

  it('looks for nobody in a list that is outdated', () => {
    const { store, asked, type, answer, shown } = start();
    vi.advanceTimersByTime(500);
    answer('', ['anna']);
    store.loadFirstPage();
    type('be');
    answer('be', ['ben']);
    expect(shown()).toEqual(['ben']);
    expect(asked).toEqual(['', '', 'be']);
  });

  it('starts over for the same term when it is connected anew', () => {
    const { asked, connect, type, answer, shown } = start();
    vi.advanceTimersByTime(0);
    answer('', ['anna', 'ben']);
    type('an', 0);
    connect('hearts ');
    vi.advanceTimersByTime(0);
    expect(shown()).toEqual(['…']);
    connect('claps ');
    vi.advanceTimersByTime(0);
    answer('an', ['andy']);
    expect(shown()).toEqual(['andy']);
    expect(asked).toEqual(['', 'hearts an', 'claps an']);
  });

  it('gives up a search that is refused', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { asked, shown } = start(() => throwError(() => new HttpErrorResponse({ status: 403 })));
    vi.advanceTimersByTime(60_000);
    expect([asked, shown()]).toEqual([[''], []]);
  });
});
