import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { SearchApiService } from '@kavo/core-api/search/search-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { Actions, createEffect, type CreateEffectMetadata, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { catchError, defer, map, type Observable, of, switchMap, withLatestFrom } from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { type SearchMessageResult, type SearchPostResult } from './search-results';
import { isSearched, type SearchSlice } from './search-slice';
import { searchMessages, searchPosts } from './search-slices';
import { sanitizeSearchTerm } from './search-term';

const PAGE_SIZE = 20;

type Effect = Observable<unknown> & CreateEffectMetadata;

abstract class SearchEffects<Result extends { id: string }> {
  readonly initialize$: Effect;
  readonly saveState$: Effect;
  readonly loadResults$: Effect;

  protected constructor(slice: SearchSlice<Result>) {
    const { name, actions, initialState, selectState, kind, cacheVersion } = slice;
    const actions$ = inject(Actions);
    const store = inject(Store);
    const api = inject(SearchApiService);
    const cache = createStateCache(name, { version: cacheVersion }, initialState, [
      'entities',
      'ids',
      'searchTerm',
    ]);

    this.initialize$ = createEffect(() =>
      defer(() => cache.loadState()).pipe(map((loadedState) => actions.loadedFromCache({ loadedState }))),
    );

    this.saveState$ = createSaveStateEffect({
      saveState: cache.saveState,
      actionListeners: [actions.resultsLoaded],
      store,
      selectFeature: selectState,
      actions: actions$,
      skipUntilObservable: actions$.pipe(ofType(actions.loadedFromCache)),
    });

    /** Whatever comes after it ends a request, so that no answer to a former term arrives. */
    this.loadResults$ = createEffect(() =>
      actions$.pipe(
        ofType(actions.loadedFromCache, actions.resultsRequested, actions.loadMore, actions.resetSearch),
        withLatestFrom(store.select(selectState)),
        switchMap(([, { searchTerm, requestCursor: cursor }]): Observable<Action> | [] =>
          isSearched(searchTerm)
            ? api
                .search({
                  search_options: { [kind]: { cursor, count: PAGE_SIZE } },
                  search_strings: sanitizeSearchTerm(searchTerm),
                })
                .pipe(
                  map((searchResults) =>
                    actions.resultsLoaded({
                      searchResults,
                      requestUserIds: (searchResults[kind]?.results ?? []).flatMap(
                        (hit) => hit?.author_id ?? [],
                      ),
                    }),
                  ),
                  catchError((error: unknown) => {
                    reportError(error);
                    const text = error instanceof HttpErrorResponse ? error.statusText : String(error);
                    return of(actions.searchError({ error: text }));
                  }),
                )
            : [],
        ),
      ),
    );
  }
}

@Injectable()
export class SearchMessagesEffects extends SearchEffects<SearchMessageResult> {
  constructor() {
    super(searchMessages);
  }
}

@Injectable()
export class SearchPostsEffects extends SearchEffects<SearchPostResult> {
  constructor() {
    super(searchPosts);
  }
}
