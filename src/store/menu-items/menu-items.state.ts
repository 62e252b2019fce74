import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const MENU_ITEMS_FEATURE_KEY = 'menu-items';

/** The entries of the menu and the doors of the advent calendar. */
export interface MenuItemsState extends EntityState<MenuItem> {
  /** Until a load has ended, well or not. */
  isLoading: boolean;
  /** Whether the entries of the last visit have been read. */
  isInitialized: boolean;
}

export const menuItemsAdapter = createEntityAdapter<MenuItem>();

export const initialMenuItemsState: MenuItemsState = menuItemsAdapter.getInitialState({
  isLoading: true,
  isInitialized: false,
});
