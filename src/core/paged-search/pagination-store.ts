import { Injectable, type OnDestroy } from '@angular/core';
import {
  BehaviorSubject,
  concat,
  defer,
  distinctUntilChanged,
  EMPTY,
  expand,
  finalize,
  last,
  map,
  merge,
  of,
  Subject,
  switchMap,
  takeWhile,
  tap,
  timer,
  type Observable,
} from 'rxjs';
import { reportAndComplete } from '../error-reporting/report-and-complete';
import { loadPatiently, untilAnswered } from '../http/load-patiently';

export interface SearchPage<Item> {
  results: Item[];
  cursor?: string | null;
  hasMore: boolean;
  searchTerm: string;
}

interface SearchFunctions<Item> {
  onSearch: (query: { searchTerm: string; cursor?: string | null }) => Observable<SearchPage<Item>>;
  /** What tells items apart; without it each is its own identifier. */
  selectId?: (item: Item) => unknown;
  /** Finds those that fit a term among the items at hand. */
  onLocalFilter?: (items: Item[], searchTerm: string) => Item[];
}

interface PaginationState<Item> {
  results: Item[];
  loading: boolean;
  /** For so long that one is told; it may be tried further. */
  hasFailed?: boolean;
  cursor?: string | null;
  hasMore?: boolean;
  /** Of the last answered request, with all that came for it. */
  lastSearchTerm?: string;
  lastApiResults: Item[];
  /** Somebody waits for all of it to come anew. */
  isOutdated?: boolean;
}

type Wish = 'first page' | 'next page' | 'all again';

const TYPING_PAUSE = 500;

/** A paged list of people that can be searched. Each screen that shows one provides its own. */
@Injectable()
export class PaginationStore<Item> implements OnDestroy {
  private readonly state = new BehaviorSubject<PaginationState<Item>>({
    results: [],
    loading: false,
    lastApiResults: [],
  });
  private readonly searchTerm = new BehaviorSubject('');
  private readonly functions = new Subject<SearchFunctions<Item>>();
  private readonly wishes = new Subject<Wish>();
  private selectId: (item: Item) => unknown = (item) => item;
  private onLocalFilter?: SearchFunctions<Item>['onLocalFilter'];

  readonly results$ = this.select(({ results }) => results);
  readonly searchTerm$ = this.searchTerm.pipe(distinctUntilChanged());
  readonly loading$ = this.select(({ loading }) => loading);
  readonly hasFailed$ = this.select(({ hasFailed = false }) => hasFailed);
  readonly hasMore$ = this.select(({ hasMore }) => hasMore);

  /** Every new term, and every new connection, ends what was on its way. */
  private readonly search = this.functions
    .pipe(
      switchMap(({ onSearch }) =>
        this.searchTerm$.pipe(
          switchMap((term, index) => {
            const areAllShown = this.showFromHeld(term);
            const wishes$ = areAllShown ? this.wishes : this.wishesAfter(index && TYPING_PAUSE);
            return wishes$.pipe(
              switchMap((wish) =>
                concat(
                  wish === 'all again' ? EMPTY : this.load(onSearch, term, wish),
                  defer(() => (this.state.value.isOutdated ? this.loadAgain(onSearch, term) : EMPTY)),
                ),
              ),
            );
          }),
        ),
      ),
    )
    .subscribe();

  /** Loads the first page for the current term. What another search has found before is gone at once. */
  connect(functions: SearchFunctions<Item>): void {
    this.selectId = functions.selectId ?? this.selectId;
    this.onLocalFilter = functions.onLocalFilter;
    this.patch({ results: [], lastApiResults: [], lastSearchTerm: undefined, isOutdated: false });
    this.functions.next(functions);
  }

  updateSearchTerm(term: string): void {
    this.searchTerm.next(term);
  }

  loadMore(): void {
    const { hasMore, loading } = this.state.value;
    if (hasMore && !loading) {
      this.wishes.next('next page');
    }
  }

  /** Begins anew, also while another page is on its way. What is held is outdated: no later term is looked for in it. */
  loadFirstPage(): void {
    this.patch({ lastSearchTerm: undefined, isOutdated: false });
    this.wishes.next('first page');
  }

  /**
   * For a list that somebody reads: it stays as it is until all of its pages have come anew. A next page that they scroll
   * to goes first. Completes when it is done.
   */
  refresh(): Observable<unknown> {
    return defer(() => {
      this.patch({ lastSearchTerm: undefined, isOutdated: true });
      if (!this.state.value.loading) {
        this.wishes.next('all again');
      }
      return this.state.pipe(takeWhile(({ isOutdated }) => !!isOutdated));
    });
  }

  /** Of the page that is missing: the first or the next one. */
  retry(): void {
    const { cursor, hasMore } = this.state.value;
    this.wishes.next(cursor && hasMore ? 'next page' : 'first page');
  }

  removeOne(id: unknown): void {
    this.changeItems((items) => items.filter((item) => this.selectId(item) !== id));
  }

  updateOne({ id, updateFn }: { id: unknown; updateFn: (item: Item) => Item }): void {
    this.changeItems((items) => items.map((item) => (this.selectId(item) === id ? updateFn(item) : item)));
  }

  ngOnDestroy(): void {
    this.search.unsubscribe();
  }

  /** Shows at once who fits among those at hand; tells whether that is everybody. */
  private showFromHeld(term: string): boolean {
    const { lastSearchTerm, lastApiResults, hasMore } = this.state.value;
    if (!this.onLocalFilter) {
      return false;
    }
    const areAll = lastSearchTerm !== undefined && !hasMore && term.startsWith(lastSearchTerm);
    this.patch({
      results: this.onLocalFilter(lastApiResults, term),
      loading: !areAll,
      hasFailed: false,
    });
    return areAll;
  }

  private wishesAfter(pause: number): Observable<Wish> {
    return timer(pause).pipe(switchMap(() => merge(of<Wish>('first page'), this.wishes)));
  }

  private load(
    onSearch: SearchFunctions<Item>['onSearch'],
    searchTerm: string,
    wish: Wish,
  ): Observable<unknown> {
    return defer(() => {
      const cursor = wish === 'first page' ? undefined : this.state.value.cursor;
      this.patch({ loading: true, hasFailed: false, cursor });
      return loadPatiently(
        defer(() => onSearch({ searchTerm, cursor })),
        () => null,
      ).pipe(
        tap({
          next: (page) =>
            page ? this.add(page, wish === 'first page') : this.patch({ loading: false, hasFailed: true }),
          error: () => this.patch({ hasFailed: true }),
        }),
        reportAndComplete(),
        finalize(() => this.patch({ loading: false })),
      );
    });
  }

  private loadAgain(onSearch: SearchFunctions<Item>['onSearch'], searchTerm: string): Observable<unknown> {
    const { length } = this.state.value.results;
    const ask = (cursor?: string | null) =>
      defer(() => onSearch({ searchTerm, cursor })).pipe(untilAnswered());
    return ask().pipe(
      expand(({ results, hasMore, cursor }) =>
        hasMore && results.length < length
          ? ask(cursor).pipe(map((next) => ({ ...next, results: [...results, ...next.results] })))
          : EMPTY,
      ),
      last(),
      tap((all) => this.add(all, true)),
      reportAndComplete(),
      tap({ complete: () => this.patch({ isOutdated: false }) }),
    );
  }

  private add({ results: page, cursor, hasMore, searchTerm }: SearchPage<Item>, isFirst: boolean): void {
    const ids = new Set(page.map(this.selectId));
    // Who has moved to a later page meanwhile comes once more.
    const before = isFirst ? [] : this.state.value.results.filter((item) => !ids.has(this.selectId(item)));
    const results = [...before, ...page];
    this.patch({
      results,
      lastApiResults: results,
      hasFailed: false,
      cursor,
      hasMore,
      lastSearchTerm: searchTerm,
    });
  }

  protected changeItems(change: (items: Item[]) => Item[]): void {
    const { results, lastApiResults } = this.state.value;
    this.patch({ results: change(results), lastApiResults: change(lastApiResults) });
  }

  private patch(change: Partial<PaginationState<Item>>): void {
    this.state.next({ ...this.state.value, ...change });
  }

  private select<Value>(read: (state: PaginationState<Item>) => Value): Observable<Value> {
    return defer(() => this.state).pipe(map(read), distinctUntilChanged());
  }
}
