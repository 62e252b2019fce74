import { inject, Injectable } from '@angular/core';
import { MenuItemsApiService } from '@kavo/core-api/menu-items/menu-items-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { fromMenuItemDto } from '@kavo/model/menu-items/menu-item.mapper';
import { Actions, createEffect } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { catchError, concatMap, defer, filter, interval, map, merge, of, take } from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { MenuItemsActions } from './menu-items.actions';
import { menuItemsFeature } from './menu-items.reducer';
import { initialMenuItemsState, MENU_ITEMS_FEATURE_KEY } from './menu-items.state';

const RELOAD_PERIOD = 2 * 60 * 60 * 1000;

@Injectable()
export class MenuItemsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(MenuItemsApiService);

  private readonly cache = createStateCache(MENU_ITEMS_FEATURE_KEY, '5961', initialMenuItemsState, [
    'entities',
    'ids',
  ]);

  private readonly onInit$ = this.store
    .select(menuItemsFeature.selectIsInitialized)
    .pipe(filter(Boolean), take(1));

  /** Not before the entries of the last visit are there: they would take the place of newer ones. */
  private readonly requestTrigger$ = merge(this.onInit$, interval(RELOAD_PERIOD));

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
        this.api.getMyMenuItems().pipe(
          retryHttp(),
          map((dtos) => MenuItemsActions.menuItemsLoaded({ menuItems: dtos.map(fromMenuItemDto) })),
          catchError((error: unknown) => {
            reportError(error);
            return of(MenuItemsActions.menuItemsLoadFailed());
          }),
        ),
      ),
    ),
  );
}
