import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, on } from '@ngrx/store';
import { UsersActions, UsersApiActions } from '../users/users.actions';
import { AppActions } from './app.actions';
import { CACHED_APP_FLAGS, initialAppState, type AppState } from './app.state';

export const APP_FEATURE_KEY = 'app';

const set = (change: Partial<AppState>) => (state: AppState) => ({ ...state, ...change });

const appReducer = createReducer(
  initialAppState,
  // Only what is cached: the other flags may have changed since the page was loaded.
  on(AppActions.appStateInitialized, (state, { cacheLoadResult }) => ({
    ...state,
    ...Object.fromEntries(CACHED_APP_FLAGS.map((flag) => [flag, cacheLoadResult[flag]])),
    isInitialized: true,
  })),
  on(UsersApiActions.actorLoaded, (state, { actor }) => {
    const isEmailMissing = actor.status === 'normal' && !actor.email;
    // Dismissed once is dismissed, until the address goes missing anew.
    return {
      ...state,
      isEmailMissing,
      showEmailMissingNavBadge: state.showEmailMissingNavBadge || !isEmailMissing,
    };
  }),
  // People can change their own address only, so this is the signed-in user's.
  on(UsersActions.emailUpdated, set({ isEmailMissing: false, showEmailMissingNavBadge: true })),
  on(
    RealTimeActions.receivedTaskCreated,
    AppActions.newTasksFound,
    set({ showNewTasksBadgeInNavigation: true, showNewTasksBadgeInMenuCard: true }),
  ),
  on(AppActions.appUpdateAvailable, set({ appUpdateAvailable: true })),
  on(AppActions.appOnline, set({ isOnline: true })),
  on(AppActions.appOffline, set({ isOnline: false })),
  on(AppActions.actorEmailMissingNavBadgeHidden, set({ showEmailMissingNavBadge: false })),
  on(AppActions.newTasksBadgeInNavigationHidden, set({ showNewTasksBadgeInNavigation: false })),
  on(AppActions.newTasksBadgeInMenuCardHidden, set({ showNewTasksBadgeInMenuCard: false })),
  on(AppActions.spinnerShown, set({ isSpinnerActive: true })),
  on(AppActions.spinnerHidden, set({ isSpinnerActive: false })),
);

export const appFeature = createFeature({ name: APP_FEATURE_KEY, reducer: appReducer });
