import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createReducer, on } from '@ngrx/store';
import { UsersApiActions } from '../users/users.actions';
import { AppActions } from './app.actions';

export const APP_FEATURE_KEY = 'app';

export interface AppState {
  appUpdateAvailable: boolean;
  isOnline: boolean;
  isEmailMissing: boolean;
  /** Hints that the user has not dismissed yet; what they point at must exist for them to show. */
  showEmailMissingNavBadge: boolean;
  showNewTasksBadgeInNavigation: boolean;
  showNewTasksBadgeInMenuCard: boolean;
  isInitialized: boolean;
  isSpinnerActive: boolean;
}

export const initialAppState: AppState = {
  appUpdateAvailable: false,
  isOnline: true,
  isEmailMissing: false,
  showEmailMissingNavBadge: true,
  showNewTasksBadgeInNavigation: true,
  showNewTasksBadgeInMenuCard: true,
  isInitialized: false,
  isSpinnerActive: false,
};

/** The flags that outlive the page. */
export const CACHED_APP_FLAGS = [
  'isEmailMissing',
  'showEmailMissingNavBadge',
  'showNewTasksBadgeInNavigation',
  'showNewTasksBadgeInMenuCard',
] as const satisfies (keyof AppState)[];

const set = (change: Partial<AppState>) => (state: AppState) => ({ ...state, ...change });

export const appReducer = createReducer(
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
  on(
    RealTimeActions.receivedTaskCreated,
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
