import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { createFeatureSelector, Store } from '@ngrx/store';
import { concatMap, debounceTime, filter, from, map, switchMap, takeUntil, withLatestFrom } from 'rxjs';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { AdminDashboardUsersActions, AdminDashboardUsersApiActions } from './admin-dashboard-users.actions';
import {
  ADMIN_DASHBOARD_USERS_FEATURE_KEY,
  type AdminDashboardUsersState,
  initialAdminDashboardUsersState,
} from './admin-dashboard-users.state';

const SAVE_DELAY = 319;

const selectState = createFeatureSelector<AdminDashboardUsersState>(ADMIN_DASHBOARD_USERS_FEATURE_KEY);

@Injectable()
export class AdminDashboardUsersEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly cache = createStateCache(
    ADMIN_DASHBOARD_USERS_FEATURE_KEY,
    storedStates.adminDashboardUsers,
    initialAdminDashboardUsersState,
    ['entities', 'ids', 'requestCursor'],
  );

  readonly initialize$ = createEffect(() =>
    this.actions.pipe(
      ofType(AdminDashboardUsersActions.stateInitialize),
      switchMap(() =>
        // Whoever leaves the area at once finds it empty next time, as everybody does.
        from(this.cache.loadState()).pipe(
          takeUntil(this.actions.pipe(ofType(AdminDashboardUsersActions.stateReset))),
        ),
      ),
      map((cacheLoadResult) => AdminDashboardUsersActions.storeInitialized({ cacheLoadResult })),
    ),
  );

  readonly save$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(AdminDashboardUsersApiActions.loaded),
        debounceTime(SAVE_DELAY),
        withLatestFrom(this.store.select(selectState)),
        filter(([, { isInitialized }]) => isInitialized),
        concatMap(([, state]) => this.cache.saveState(state)),
      ),
    { dispatch: false },
  );
}
