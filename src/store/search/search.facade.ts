import { inject, Injectable } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState, Store } from '@ngrx/store';
import { map, type Observable } from 'rxjs';
import { registerLate } from '../register-late';
import { type SearchMessageResult, type SearchPostResult } from './search-results';
import { type SearchSlice, type SearchState } from './search-slice';
import { searchMessages, searchPosts } from './search-slices';
import { searchEffects } from './search.effects';

abstract class SearchFacade<Result extends { id: string }> {
  private readonly store = inject(Store);

  protected constructor() {
    const { feature, life } = this.slice();
    registerLate(provideState(feature), provideEffects(life, searchEffects(this.slice())));
  }

  readonly isInitialized$ = this.select(({ isInitialized }) => isInitialized);
  readonly isLoading$ = this.select(({ isLoading }) => isLoading);
  readonly hasFailed$ = this.select(({ hasFailed }) => hasFailed);
  readonly scrollPositionIndex$ = this.select(({ scrollPositionIndex }) => scrollPositionIndex);
  readonly searchTerm$ = this.select(({ searchTerm }) => searchTerm);

  fetchSearchResults(searchTerm: string): void {
    this.store.dispatch(this.slice().actions.resultsRequested({ searchTerm }));
  }

  /** For whoever opens the search again: something may have come since. */
  searchAgain(): void {
    this.store.dispatch(this.slice().actions.searchedAgain());
  }

  loadMore(): void {
    this.store.dispatch(this.slice().actions.loadMore());
  }

  setScrollPosition(scrollPositionIndex: number): void {
    this.store.dispatch(this.slice().actions.setScrollPosition({ scrollPositionIndex }));
  }

  resetSearch(searchTerm: string): void {
    this.store.dispatch(this.slice().actions.resetSearch({ searchTerm }));
  }

  protected abstract slice(): SearchSlice<Result>;

  protected results(): Observable<Result[]> {
    return this.store.select(this.slice().feature.selectResults);
  }

  protected select<Value>(read: (state: SearchState<Result>) => Value): Observable<Value> {
    const { selectState } = this.slice();
    return this.store.select((state) => read(selectState(state)));
  }
}

@Injectable({ providedIn: 'root' })
export class SearchMessagesFacade extends SearchFacade<SearchMessageResult> {
  readonly searchResultsMessage$ = this.results();
  readonly searchResultsMessageCount$ = this.searchResultsMessage$.pipe(map(({ length }) => length));
  readonly requestCursorMessageResults$ = this.select(({ requestCursor }) => requestCursor);
  readonly hasMoreMessageResults$ = this.select(({ hasMore }) => hasMore);

  protected slice() {
    return searchMessages;
  }
}

@Injectable({ providedIn: 'root' })
export class SearchPostsFacade extends SearchFacade<SearchPostResult> {
  readonly searchResultsPost$ = this.results();
  readonly searchResultsPostCount$ = this.searchResultsPost$.pipe(map(({ length }) => length));
  readonly requestCursorPostResults$ = this.select(({ requestCursor }) => requestCursor);
  readonly hasMorePostResults$ = this.select(({ hasMore }) => hasMore);

  protected slice() {
    return searchPosts;
  }
}
