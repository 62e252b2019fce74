/*
 * Maps the paths of the admin dashboard to pages shown inside one frame component, each loaded
 * only when its path is first visited. Order matters: the wildcard stands last and sends whatever
 * matched nothing before it to the groups.
 */
import { type Routes } from '@angular/router';
import { environment } from '@kavo/platform/environment/build';
import { AdminDashboardComponent } from './frame/admin-dashboard.component';
import { AdventAdminGuard } from './frame/advent-admin.guard';

export const adminDashboardRoutes: Routes = [
  {
    path: '',
    component: AdminDashboardComponent,
    children: [
      { path: 'groups', loadChildren: () => import('./groups/groups.routes').then((m) => m.groupsRoutes) },
      {
        path: 'menu-item',
        loadChildren: () => import('./menu-items/menu-items.routes').then((m) => m.menuItemRoutes),
      },
      {
        path: 'configuration',
        loadChildren: () => import('./notifications/configuration.routes').then((m) => m.configurationRoutes),
      },
      {
        path: 'analytics',
        loadComponent: () => import('./insights/analytics.component').then((m) => m.AnalyticsComponent),
      },
      {
        path: 'roadmap',
        canMatch: [() => !!environment.roadmapAddress],
        // Without a roadmap address the route does not match at all, so `roadmap` falls through to
        // the wildcard and ends at `groups`.
        loadComponent: () => import('./insights/roadmap.component').then((m) => m.RoadmapComponent),
      },
      {
        path: 'advent',
        canActivate: [AdventAdminGuard],
        data: { isAdvent: true },
        // The same routes as under `menu-item`; they inherit `isAdvent` from this parent, which
        // has no component.
        loadChildren: () => import('./menu-items/menu-items.routes').then((m) => m.menuItemRoutes),
      },
      { path: '**', redirectTo: 'groups' },
    ],
  },
];
