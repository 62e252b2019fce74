import { type Routes } from '@angular/router';
import { AuthGuard } from '@kavo/core/sign-in/auth.guard';
import { CameraRestoreGuard } from './camera-restore.guard';
import { shellProviders } from './shell.providers';
import { shellRoutes } from './shell.routes';

export const appRoutes: Routes = [
  {
    path: 'menu-item-iframe',
    loadChildren: () => import('@kavo/menu/framed-page/framed-page.routes').then((m) => m.framedPageRoutes),
  },
  {
    path: '',
    canLoad: [AuthGuard],
    canActivate: [CameraRestoreGuard],
    // The providers stand below the guard, so that nothing of them starts before it has agreed.
    loadChildren: () => [
      {
        path: '',
        providers: shellProviders,
        children: shellRoutes,
      },
    ],
  },
];
