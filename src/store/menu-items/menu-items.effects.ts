import { inject, Injectable } from '@angular/core';
import { MenuItemsApiService } from '@kavo/core-api/menu-items/menu-items-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromMenuItemDto } from '@kavo/model/menu-items/menu-item.mapper';
import { readAll } from '@kavo/model/read-all';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  concatMap,
  defer,
  delay,
  filter,
  interval,
  map,
  merge,
  of,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { MenuItemsActions } from './menu-items.actions';
import { menuItemsFeature } from './menu-items.reducer';
import { initialMenuItemsState, MENU_ITEMS_FEATURE_KEY } from './menu-items.state';

const RELOAD_PERIOD = 2 * 60 * 60 * 1000;
/** After a load that failed. */
const NEXT_TRY = 60 * 1000;

@Injectable()
export class MenuItemsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(MenuItemsApiService);

  private readonly cache = createStateCache(
    MENU_ITEMS_FEATURE_KEY,
    storedStates.menuItems,
    initialMenuItemsState,
    ['entities', 'ids'],
  );

  private readonly onInit$ = this.store
    .select(menuItemsFeature.selectIsInitialized)
    .pipe(filter(Boolean), take(1));

  /** Not before the entries of the last visit are there: they would take the place of newer ones. */
  private readonly requestTrigger$ = merge(
    this.onInit$,
    interval(RELOAD_PERIOD),
    this.actions.pipe(ofType(MenuItemsActions.menuItemsLoadFailed), delay(NEXT_TRY)),
  );

  private readonly changed$ = this.actions.pipe(
    ofType(RealTimeActions.menuItemCreated, RealTimeActions.menuItemUpdated, RealTimeActions.menuItemDeleted),
  );

  readonly initialize$ = createEffect(() =>
    defer(() => this.cache.loadState()).pipe(
      map((loadedState) => MenuItemsActions.loadedFromCache({ loadedState })),
    ),
  );

  readonly saveState$ = createSaveStateEffect({
    saveState: this.cache.saveState,
    actionListeners: [MenuItemsActions.menuItemsLoaded],
    store: this.store,
    selectFeature: menuItemsFeature['selectMenu-itemsState'],
    actions: this.actions,
    skipUntilObservable: this.onInit$,
  });

  readonly loadMenuItems$ = createEffect(() =>
    this.requestTrigger$.pipe(
      concatMap(() =>
        // A list that was on its way while an entry changed may be older than that.
        this.changed$.pipe(
          startWith(undefined),
          switchMap(() => this.api.getMyMenuItems().pipe(retryHttp())),
          take(1),
          map((dtos) => MenuItemsActions.menuItemsLoaded({ menuItems: readAll(dtos, fromMenuItemDto) })),
          catchError((error: unknown) => {
            reportError(error);
            return of(MenuItemsActions.menuItemsLoadFailed());
          }),
        ),
      ),
    ),
  );
}
