import { type Routes } from '@angular/router';
import { MenuItemIframeComponent } from './menu-item-iframe.component';
import { MenuItemIframeGuard } from './menu-item-iframe.guard';

export const framedPageRoutes: Routes = [
  {
    path: '',
    component: MenuItemIframeComponent,
    canActivate: [MenuItemIframeGuard],
    // A link from outside may lead from one entry to another.
    runGuardsAndResolvers: 'paramsOrQueryParamsChange',
  },
];
