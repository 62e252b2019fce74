import { type Routes } from '@angular/router';
import { MenuItemDetailsComponent } from './menu-item-details.component';
import { MenuItemListComponent } from './menu-item-list.component';
import { MenuItemConfigurationComponent } from './settings/menu-item-configuration.component';
import { MenuItemVisibilityComponent } from './visibility/menu-item-visibility.component';

/** For the entries of the menu as well as for the doors of the advent calendar. */
export const menuItemRoutes: Routes = [
  { path: '', pathMatch: 'full', component: MenuItemListComponent },
  {
    path: ':id',
    component: MenuItemDetailsComponent,
    children: [
      { path: 'configuration', component: MenuItemConfigurationComponent },
      { path: 'visibility', component: MenuItemVisibilityComponent },
      { path: '**', redirectTo: 'configuration' },
    ],
  },
];
