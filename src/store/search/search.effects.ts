import { HttpErrorResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { type SearchResultsDTO } from '@kavo/core-api/search/search.dto';
import { SearchApiService } from '@kavo/core-api/search/search-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { catchError, EMPTY, map, type Observable, of, switchMap, withLatestFrom } from 'rxjs';
import { isSearched, type SearchSlice } from './search-slice';
import { sanitizeSearchTerm } from './search-term';

const PAGE_SIZE = 20;

/** Loads what is searched for. Whatever comes after it ends a request, so that no answer to a former term arrives. */
export function searchEffects<Result extends { id: string }>(slice: SearchSlice<Result>) {
  const { actions, selectState, kind } = slice;

  const loadResults$ = createEffect(
    (actions$ = inject(Actions), store = inject(Store), api = inject(SearchApiService)) =>
      actions$.pipe(
        ofType(
          actions.loadedFromCache,
          actions.resultsRequested,
          actions.searchedAgain,
          actions.loadMore,
          actions.resetSearch,
        ),
        withLatestFrom(store.select(selectState)),
        switchMap(([, { searchTerm, requestCursor: cursor, ids }]): Observable<Action> => {
          if (!isSearched(searchTerm)) {
            return EMPTY;
          }
          // As many as are held: whoever reads far down stays there when the new results take their place.
          const count = cursor ? PAGE_SIZE : Math.max(ids.length, PAGE_SIZE);
          const request = api.search({
            search_options: { [kind]: { cursor, count } },
            search_strings: sanitizeSearchTerm(searchTerm),
          });
          return loadPatiently(request, () => null).pipe(
            map((searchResults) =>
              searchResults
                ? actions.resultsLoaded({ searchResults, requestUserIds: authorsOf(searchResults[kind]) })
                : actions.searchError({ error: 'No answer yet' }),
            ),
            catchError((error: unknown) => {
              reportError(error);
              const text = error instanceof HttpErrorResponse ? error.statusText : String(error);
              return of(actions.searchError({ error: text }));
            }),
          );
        }),
      ),
    { functional: true },
  );
  return { loadResults$ };
}

const authorsOf = (found: SearchResultsDTO[keyof SearchResultsDTO]) =>
  (found?.results ?? []).flatMap((hit) => hit?.author_id ?? []);
