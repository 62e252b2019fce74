import { takeAll } from '@kavo/model/answers';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { MenuItemsActions } from './menu-items.actions';
import { initialMenuItemsState, MENU_ITEMS_FEATURE_KEY, menuItemsAdapter } from './menu-items.state';

const reducer = createReducer(
  initialMenuItemsState,
  on(MenuItemsActions.loadedFromCache, (_, { loadedState }) => ({ ...loadedState, isInitialized: true })),
  on(MenuItemsActions.menuItemsRequested, (state) => ({ ...state, isLoading: true })),
  on(MenuItemsActions.menuItemsLoaded, (state, { menuItems, asked }) =>
    menuItemsAdapter.setAll(takeAll(state.entities, menuItems, asked), { ...state, isLoading: false }),
  ),
  on(MenuItemsActions.menuItemsLoadFailed, (state) => ({ ...state, isLoading: false })),
  on(RealTimeActions.menuItemCreated, RealTimeActions.menuItemUpdated, (state, { menuItem }) =>
    menuItemsAdapter.setOne(menuItem, state),
  ),
  on(RealTimeActions.menuItemDeleted, (state, { menuItemId }) =>
    menuItemsAdapter.removeOne(menuItemId, state),
  ),
);

const byPosition = (items: MenuItem[]) => items.toSorted((one, other) => one.position - other.position);

export const menuItemsFeature = createFeature({
  name: MENU_ITEMS_FEATURE_KEY,
  reducer,
  extraSelectors: ({ selectIds, selectEntities }) => {
    const selectAll = createSelector(selectIds, selectEntities, (ids, items) =>
      ids.flatMap((id) => items[id] ?? []),
    );
    return {
      selectAll,
      selectMenu: createSelector(selectAll, (items) =>
        byPosition(items.filter(({ startDate }) => !startDate)),
      ),
      selectAdventCalendar: createSelector(selectAll, (items) =>
        byPosition(items.filter(({ startDate }) => startDate)),
      ),
    };
  },
});
