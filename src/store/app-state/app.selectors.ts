import { createSelector } from '@ngrx/store';
import { appFeature } from './app.reducer';

export const AppSelectors = {
  ...appFeature,
  selectAppInitialized: appFeature.selectIsInitialized,
  selectIsEmailMissingInNavigation: createSelector(
    appFeature.selectIsEmailMissing,
    appFeature.selectShowEmailMissingNavBadge,
    (isMissing, isHintWanted) => isMissing && isHintWanted,
  ),
};
