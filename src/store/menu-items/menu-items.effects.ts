import { inject, Injectable } from '@angular/core';
import { MenuItemsApiService } from '@kavo/core-api/menu-items/menu-items-api.service';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { fromMenuItemDto } from '@kavo/model/menu-items/menu-item.mapper';
import { readAll } from '@kavo/model/read-all';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { delay, interval, map, merge, type Observable, withLatestFrom } from 'rxjs';
import { noteList } from '../note-list';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { MenuItemsActions } from './menu-items.actions';
import { menuItemsFeature } from './menu-items.reducer';
import { initialMenuItemsState, type MenuItemsState } from './menu-items.state';

const RELOAD_PERIOD = 2 * 60 * 60 * 1000;
/** After a load that failed. */
const NEXT_TRY = 60 * 1000;

export const menuItemsLife = sliceLife({
  feature: menuItemsFeature,
  initialState: initialMenuItemsState,
  stored: storedStates.menuItems,
  fields: ['entities', 'ids'],
  restored: MenuItemsActions.loadedFromCache,
  savedAfter: [MenuItemsActions.menuItemsLoaded],
  load: {
    create: createLoad,
    failed: MenuItemsActions.menuItemsLoadFailed,
    wanted: ({ isLoading }) => isLoading,
    again: 'when the channel opens',
  },
});

function createLoad() {
  const api = inject(MenuItemsApiService);
  const deletedId$ = inject(Actions).pipe(
    ofType(RealTimeActions.menuItemDeleted),
    map(({ menuItemId }) => menuItemId),
  );
  return ({ entities }: MenuItemsState): Observable<Action> =>
    loadPatiently(
      api.getMyMenuItems().pipe(
        withLatestFrom(noteList(entities, deletedId$)),
        map(([dtos, asked]) =>
          MenuItemsActions.menuItemsLoaded({ menuItems: readAll(dtos, fromMenuItemDto), asked }),
        ),
      ),
      MenuItemsActions.menuItemsLoadFailed,
    );
}

@Injectable()
export class MenuItemsEffects {
  private readonly actions = inject(Actions);

  readonly loadAgain$ = createEffect(() =>
    merge(
      interval(RELOAD_PERIOD),
      this.actions.pipe(ofType(MenuItemsActions.menuItemsLoadFailed), delay(NEXT_TRY)),
    ).pipe(map(() => MenuItemsActions.menuItemsRequested())),
  );
}
