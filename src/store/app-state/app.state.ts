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
