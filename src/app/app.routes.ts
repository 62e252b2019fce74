import { type Routes } from '@angular/router';
import { AuthGuard } from '@kavo/core/sign-in/auth.guard';
import { shellRoutes } from './shell.routes';

export const appRoutes: Routes = [{ path: '', canLoad: [AuthGuard], loadChildren: () => shellRoutes }];
