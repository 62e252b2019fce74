import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, type OnDestroy } from '@angular/core';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import {
  BehaviorSubject,
  combineLatest,
  defer,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  map,
  merge,
  of,
  ReplaySubject,
  Subject,
  switchMap,
  tap,
  timer,
  type Observable,
} from 'rxjs';
import { reportAndComplete } from '../error-reporting/report-and-complete';

export interface SearchPage<Item> {
  results: Item[];
  cursor?: string | null;
  hasMore: boolean;
  searchTerm: string;
}

export interface SearchFunctions<Item> {
  onSearch: (query: { searchTerm: string; cursor?: string | null }) => Observable<SearchPage<Item>>;
  /** What tells items apart; without it each is its own identifier. */
  selectId?: (item: Item) => unknown;
  /** Finds the items of a longer term among those of the last one, once all of them are there. */
  onLocalFilter?: (items: Item[], searchTerm: string) => Item[];
}

interface PaginationState<Item> {
  results: Item[];
  loading: boolean;
  cursor?: string | null;
  hasMore?: boolean;
  /** Of the last answered request, with all that came for it. */
  lastSearchTerm?: string;
  lastApiResults: Item[];
}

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
  private readonly functions = new ReplaySubject<SearchFunctions<Item>>(1);
  private readonly wishes = new Subject<'first page' | 'next page'>();
  private selectId: (item: Item) => unknown = (item) => item;
  private onLocalFilter?: SearchFunctions<Item>['onLocalFilter'];

  readonly results$ = this.select(({ results }) => results);
  readonly searchTerm$ = this.searchTerm.pipe(distinctUntilChanged());
  readonly loading$ = this.select(({ loading }) => loading);
  readonly hasMore$ = this.select(({ hasMore }) => hasMore);

  /** Every new term, and every new connection, ends what was on its way for the one before. */
  private readonly search = combineLatest([this.functions, this.searchTerm$])
    .pipe(switchMap(([{ onSearch }, term]) => this.filterLocally(term) ?? this.request(onSearch, term)))
    .subscribe();

  connect(functions: SearchFunctions<Item>): void {
    this.selectId = functions.selectId ?? this.selectId;
    this.onLocalFilter = functions.onLocalFilter;
    this.patch({ results: [], lastApiResults: [], hasMore: undefined, lastSearchTerm: undefined });
    this.functions.next(functions);
  }

  updateSearchTerm(term: string): void {
    this.searchTerm.next(term);
  }

  loadMore(): void {
    if (this.state.value.hasMore) {
      this.wishes.next('next page');
    }
  }

  loadFirstPage(): void {
    this.wishes.next('first page');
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

  private filterLocally(term: string): Observable<never> | undefined {
    const { lastSearchTerm, lastApiResults, hasMore } = this.state.value;
    if (!this.onLocalFilter || lastSearchTerm === undefined || hasMore || !term.startsWith(lastSearchTerm)) {
      return undefined;
    }
    this.patch({ results: this.onLocalFilter(lastApiResults, term), loading: false });
    return EMPTY;
  }

  private request(onSearch: SearchFunctions<Item>['onSearch'], searchTerm: string): Observable<unknown> {
    return timer(TYPING_PAUSE).pipe(
      switchMap(() =>
        merge(of('first page'), this.wishes).pipe(
          // While a page is on its way, another wish for one changes nothing.
          exhaustMap((wish) => {
            const cursor = wish === 'first page' ? undefined : this.state.value.cursor;
            this.patch({ loading: true, cursor });
            return defer(() => onSearch({ searchTerm, cursor })).pipe(
              retryWithPolicy({ abortCondition: isRefused }),
              tap((page) => this.add(page, wish === 'first page')),
              reportAndComplete(),
              tap({ finalize: () => this.patch({ loading: false }) }),
            );
          }),
        ),
      ),
    );
  }

  private add({ results: page, cursor, hasMore, searchTerm }: SearchPage<Item>, isFirst: boolean): void {
    const results = isFirst ? page : [...this.state.value.results, ...page];
    this.patch({ results, lastApiResults: results, cursor, hasMore, lastSearchTerm: searchTerm });
  }

  private changeItems(change: (items: Item[]) => Item[]): void {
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

const isRefused = (error: unknown) =>
  error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500 && error.status !== 401;
