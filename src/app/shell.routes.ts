import { type Routes } from '@angular/router';
import { newsfeedRoutes } from '@kavo/feed/newsfeed/newsfeed.routes';
import { AdminDashboardGuard } from './admin-dashboard.guard';
import { developmentRoutes } from './development.routes';
import { SideMenuComponent } from './side-menu/side-menu.component';

/** The feature areas. Each but the news is a piece of code of its own, framed by the side menu unless it fills the page. */
export const shellRoutes: Routes = [
  {
    path: 'activities',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/feed/activities/activities.routes').then((m) => m.activitiesRoutes),
  },
  {
    path: 'messages',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/chats/chats.routes').then((m) => m.chatsRoutes),
  },
  {
    path: 'home',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/menu/home/home.routes').then((m) => m.homeRoutes),
  },
  {
    path: 'groups',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/feed/groups/groups.routes').then((m) => m.groupsRoutes),
  },
  {
    path: 'newsfeed',
    component: SideMenuComponent,
    // Most visits begin here: part of the app's own file, it needs no further requests.
    children: newsfeedRoutes,
  },
  {
    path: 'bookmarks',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/feed/bookmarks/bookmarks.routes').then((m) => m.bookmarksRoutes),
  },
  {
    path: 'how-to-install',
    loadChildren: () =>
      import('@kavo/menu/how-to-install/how-to-install.routes').then((m) => m.howToInstallRoutes),
  },
  {
    path: 'admin-dashboard',
    canMatch: [AdminDashboardGuard],
    loadChildren: () =>
      import('@kavo/admin-dashboard/admin-dashboard.routes').then((m) => m.adminDashboardRoutes),
  },
  {
    path: 'tasks',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/tasks/tasks.routes').then((m) => m.tasksRoutes),
  },
  {
    path: 'calendar',
    component: SideMenuComponent,
    loadChildren: () => import('@kavo/calendar/calendar.routes').then((m) => m.calendarRoutes),
  },
  ...developmentRoutes,
  { path: '**', redirectTo: '/newsfeed' },
];
