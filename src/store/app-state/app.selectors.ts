import { createFeatureSelector, createSelector } from '@ngrx/store';
import { APP_FEATURE_KEY, type AppState } from './app.reducer';

const selectAppState = createFeatureSelector<AppState>(APP_FEATURE_KEY);

export const AppSelectors = {
  selectAppState,
  selectAppUpdateAvailable: createSelector(selectAppState, (state) => state.appUpdateAvailable),
  selectIsOnline: createSelector(selectAppState, (state) => state.isOnline),
  selectIsEmailMissing: createSelector(selectAppState, (state) => state.isEmailMissing),
  selectShowEmailMissingNavBadge: createSelector(selectAppState, (state) => state.showEmailMissingNavBadge),
  selectShowNewTasksBadgeInNavigation: createSelector(
    selectAppState,
    (state) => state.showNewTasksBadgeInNavigation,
  ),
  selectShowNewTasksBadgeInMenuCard: createSelector(
    selectAppState,
    (state) => state.showNewTasksBadgeInMenuCard,
  ),
  selectAppInitialized: createSelector(selectAppState, (state) => state.isInitialized),
  selectIsSpinnerActive: createSelector(selectAppState, (state) => state.isSpinnerActive),
};
