import { type SearchResultsDTO } from '@kavo/core-api/search/search.dto';
import { readParts } from '@kavo/model/read-all';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import {
  createAction,
  createFeature,
  createFeatureSelector,
  createReducer,
  createSelector,
  on,
  props,
} from '@ngrx/store';
import { sliceLife } from '../state-cache/slice-life';
import { type StoredState } from '../state-cache/stored-states';
import { SEARCH_TERM_MIN_LENGTH } from './search-term';

type SearchedKind = keyof SearchResultsDTO;
type Hit<Kind extends SearchedKind> = NonNullable<SearchResultsDTO[Kind]>['results'][number];

export interface SearchState<Result> extends EntityState<Result> {
  /** Whether a request is on its way. */
  isLoading: boolean;
  hasFailed: boolean;
  /** Whether the last search has been read from the local database. */
  isInitialized: boolean;
  requestCursor: string | null;
  hasMore: boolean;
  searchTerm: string;
  /** The first result in view, to which the list returns. */
  scrollPositionIndex: number;
}

interface SearchSliceOptions<Kind extends SearchedKind, Result> {
  name: string;
  /** In the types of the actions. */
  source: string;
  kind: Kind;
  stored: StoredState;
  toResult: (hit: Hit<Kind>) => Result;
}

/** What is searched for in one kind of content, and what was found. */
export function createSearchSlice<Kind extends SearchedKind, Result extends { id: string }>(
  options: SearchSliceOptions<Kind, Result>,
) {
  const { name, source, kind, toResult } = options;
  const actions = {
    loadedFromCache: createAction(
      `[API / ${source}] Loaded from Cache`,
      props<{ loadedState: SearchState<Result> }>(),
    ),
    resultsRequested: createAction(
      `[API / ${source}] Search Results Requested`,
      props<{ searchTerm: string }>(),
    ),
    resultsLoaded: createAction(
      `[API / ${source}] Search Results Loaded`,
      props<{ searchResults: SearchResultsDTO; requestUserIds: string[] }>(),
    ),
    setScrollPosition: createAction(
      `[Store / ${source}] Set Scroll Position`,
      props<{ scrollPositionIndex: number }>(),
    ),
    loadMore: createAction(`[API / ${source}] Load More`),
    searchedAgain: createAction(`[API / ${source}] Searched Again`),
    resetSearch: createAction(`[Store / ${source}] Reset Search`, props<{ searchTerm: string }>()),
    searchError: createAction(`[Store / ${source}] Search Error`, props<{ error: string }>()),
  };

  const adapter = createEntityAdapter<Result>();
  const initialState: SearchState<Result> = adapter.getInitialState({
    isLoading: false,
    hasFailed: false,
    isInitialized: false,
    requestCursor: null,
    hasMore: true,
    searchTerm: '',
    scrollPositionIndex: 0,
  });

  const reducer = createReducer(
    initialState,
    // Somebody may have begun another search while the last one was being read.
    on(actions.loadedFromCache, (state, { loadedState }) => {
      const latest = state.searchTerm ? state : loadedState;
      return { ...latest, isLoading: isSearched(latest.searchTerm), isInitialized: true };
    }),
    on(actions.resultsRequested, (state, { searchTerm }) =>
      adapter.removeAll({
        ...state,
        searchTerm,
        requestCursor: null,
        isLoading: isSearched(searchTerm),
        hasFailed: false,
        scrollPositionIndex: 0,
      }),
    ),
    // The former results stay until the new ones are there.
    on(actions.searchedAgain, (state) => ({
      ...state,
      requestCursor: null,
      isLoading: isSearched(state.searchTerm),
      hasFailed: false,
    })),
    on(actions.resultsLoaded, (state, { searchResults }) => {
      const page = searchResults[kind];
      const results = readParts(page?.results as Hit<Kind>[] | undefined, toResult);
      const found = {
        ...state,
        isLoading: false,
        hasFailed: false,
        requestCursor: page?.cursor ?? null,
        hasMore: page?.has_more ?? false,
      };
      return state.requestCursor ? adapter.addMany(results, found) : adapter.setAll(results, found);
    }),
    on(actions.loadMore, (state) => ({ ...state, isLoading: true, hasFailed: false })),
    on(actions.setScrollPosition, (state, { scrollPositionIndex }) => ({ ...state, scrollPositionIndex })),
    on(actions.resetSearch, (state) =>
      adapter.removeAll({
        ...state,
        isLoading: false,
        hasFailed: false,
        searchTerm: '',
        requestCursor: null,
        hasMore: false,
      }),
    ),
    on(actions.searchError, (state) => ({ ...state, isLoading: false, hasFailed: true })),
  );

  const feature = createFeature({
    name,
    reducer,
    extraSelectors: ({ selectIds, selectEntities }) => ({
      selectResults: createSelector(selectIds, selectEntities, (ids, results) =>
        ids.flatMap((id) => results[id] ?? []),
      ),
    }),
  });
  return {
    kind,
    actions,
    feature,
    life: sliceLife({
      feature,
      initialState,
      stored: options.stored,
      fields: ['entities', 'ids', 'searchTerm'],
      restored: actions.loadedFromCache,
      savedAfter: [actions.resultsLoaded],
    }),
    selectState: createFeatureSelector<SearchState<Result>>(name),
  };
}

export type SearchSlice<Result extends { id: string }> = ReturnType<
  typeof createSearchSlice<SearchedKind, Result>
>;

export const isSearched = (term: string) => term.length >= SEARCH_TERM_MIN_LENGTH;
