import { type Routes } from '@angular/router';
import { MenuItemIframeComponent } from './menu-item-iframe.component';
import { MenuItemIframeGuard } from './menu-item-iframe.guard';

export const framedPageRoutes: Routes = [
  { path: '', component: MenuItemIframeComponent, canActivate: [MenuItemIframeGuard] },
];
