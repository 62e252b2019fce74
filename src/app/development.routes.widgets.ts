import { type Routes } from '@angular/router';

export const developmentRoutes: Routes = [
  {
    path: 'widgets',
    loadChildren: () => import('@kavo/widgets/widgets.routes').then((m) => m.widgetsRoutes),
  },
];
