import { Injectable } from '@angular/core';
import { createEffect } from '@ngrx/effects';
import { fromEvent, map, merge, of } from 'rxjs';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { UsersApiActions } from '../users/users.actions';
import { AppActions } from './app.actions';
import { appFeature } from './app.reducer';
import { CACHED_APP_FLAGS, initialAppState } from './app.state';

export const appLife = sliceLife({
  feature: appFeature,
  initialState: initialAppState,
  stored: storedStates.app,
  fields: CACHED_APP_FLAGS,
  restored: ({ loadedState }) => AppActions.appStateInitialized({ cacheLoadResult: loadedState }),
  savedAfter: [
    UsersApiActions.actorLoaded,
    AppActions.actorEmailMissingNavBadgeHidden,
    AppActions.newTasksBadgeInNavigationHidden,
    AppActions.newTasksBadgeInMenuCardHidden,
  ],
});

@Injectable()
export class AppEffects {
  readonly online$ = createEffect(() =>
    merge(
      of(navigator.onLine),
      fromEvent(window, 'online').pipe(map(() => true)),
      fromEvent(window, 'offline').pipe(map(() => false)),
    ).pipe(map((isOnline) => (isOnline ? AppActions.appOnline() : AppActions.appOffline()))),
  );
}
