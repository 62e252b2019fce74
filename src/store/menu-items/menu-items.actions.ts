import { type Asked } from '@kavo/model/answers';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type MenuItemsState } from './menu-items.state';

export const MenuItemsActions = createActionGroup({
  source: 'API/Menu Item',
  events: {
    'Loaded from Cache': props<{ loadedState: MenuItemsState }>(),
    'Menu Items Requested': emptyProps(),
    'Menu Items Loaded': props<{ menuItems: MenuItem[]; asked: Asked<MenuItem> }>(),
    'Menu Items Load Failed': emptyProps(),
  },
});
