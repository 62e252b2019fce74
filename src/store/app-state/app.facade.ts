import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { AppActions } from './app.actions';
import { AppSelectors } from './app.selectors';

/** App-wide flags that no feature owns. */
@Injectable({ providedIn: 'root' })
export class AppFacade {
  private readonly store = inject(Store);

  readonly isSpinnerActive$ = this.store.select(AppSelectors.selectIsSpinnerActive);
  readonly showActorEmailMissingBadge$ = this.store.select(AppSelectors.selectIsEmailMissing);
  readonly showActorEmailMissingNavBadge$ = this.store.select(AppSelectors.selectIsEmailMissingInNavigation);
  readonly showNewTasksBadgeInNavigation$ = this.store.select(
    AppSelectors.selectShowNewTasksBadgeInNavigation,
  );
  readonly showNewTasksBadgeInMenuCard$ = this.store.select(AppSelectors.selectShowNewTasksBadgeInMenuCard);

  hideActorEmailMissingNavBadge(): void {
    this.store.dispatch(AppActions.actorEmailMissingNavBadgeHidden());
  }

  hideNewTasksBadgeFromNavigation(): void {
    this.store.dispatch(AppActions.newTasksBadgeInNavigationHidden());
  }

  hideNewTasksBadgeFromMenuCard(): void {
    this.store.dispatch(AppActions.newTasksBadgeInMenuCardHidden());
  }

  /** Whether the phone app is in the foreground. */
  updateNativeAppState(isActive: boolean): void {
    this.store.dispatch(isActive ? AppActions.nativeAppIsActive() : AppActions.nativeAppIsInactive());
  }

  hideSpinner(): void {
    this.store.dispatch(AppActions.spinnerHidden());
  }

  showSpinner(): void {
    this.store.dispatch(AppActions.spinnerShown());
  }
}
