import { inject, Injectable } from '@angular/core';
import { Actions, createEffect } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { defer, filter, fromEvent, map, merge, of } from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { UsersApiActions } from '../users/users.actions';
import { AppActions } from './app.actions';
import { APP_FEATURE_KEY } from './app.reducer';
import { AppSelectors } from './app.selectors';
import { CACHED_APP_FLAGS, initialAppState } from './app.state';

@Injectable()
export class AppEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly cache = createStateCache(
    APP_FEATURE_KEY,
    storedStates.app,
    initialAppState,
    CACHED_APP_FLAGS,
  );

  readonly initialize$ = createEffect(() =>
    defer(() => this.cache.loadState()).pipe(
      map((cacheLoadResult) => AppActions.appStateInitialized({ cacheLoadResult })),
    ),
  );

  readonly save$ = createSaveStateEffect({
    saveState: this.cache.saveState,
    actionListeners: [
      UsersApiActions.actorLoaded,
      AppActions.actorEmailMissingNavBadgeHidden,
      AppActions.newTasksBadgeInNavigationHidden,
      AppActions.newTasksBadgeInMenuCardHidden,
    ],
    store: this.store,
    selectFeature: AppSelectors.selectAppState,
    actions: this.actions,
    skipUntilObservable: this.store.select(AppSelectors.selectAppInitialized).pipe(filter(Boolean)),
  });

  readonly online$ = createEffect(() =>
    merge(
      of(navigator.onLine),
      fromEvent(window, 'online').pipe(map(() => true)),
      fromEvent(window, 'offline').pipe(map(() => false)),
    ).pipe(map((isOnline) => (isOnline ? AppActions.appOnline() : AppActions.appOffline()))),
  );
}
