import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { LayoutActions } from './layout.actions';
import { initialLayoutState } from './layout.state';

const reducer = createReducer(
  initialLayoutState,
  on(LayoutActions.settingsChanged, (_, { payload }) => ({ viewState: payload })),
  on(LayoutActions.menuSidenavOpen, (state) =>
    state.viewState.mode === 'single'
      ? state
      : { viewState: { ...state.viewState, menuSidenavOpened: !state.viewState.menuSidenavOpened } },
  ),
);

export const layoutFeature = createFeature({
  name: 'layout',
  reducer,
  extraSelectors: ({ selectViewState }) => ({
    selectMode: createSelector(selectViewState, ({ mode }) => mode),
    selectIndexWidth: createSelector(selectViewState, (view) =>
      view.mode === 'split' ? view.indexWidth : view.width,
    ),
    selectDetailWidth: createSelector(selectViewState, (view) =>
      view.mode === 'split' ? view.detailWidth : view.width,
    ),
    selectMenuSidenavEnabled: createSelector(
      selectViewState,
      (view) => view.mode === 'split' && view.menuSidenavEnabled,
    ),
    selectMenuSidenavOpened: createSelector(
      selectViewState,
      (view) => view.mode === 'split' && view.menuSidenavOpened,
    ),
  }),
});
