import { type Routes } from '@angular/router';
import { mayLeavePage } from '@kavo/ui/dialogs/ask-before-leaving';
import { DevEnvironmentGuard } from './dev-environment.guard';
import { groupAdminGuard, groupExistsGuard } from './group-guards';
import { GroupsPageComponent } from './groups-page.component';

const postPage = {
  loadComponent: () => import('../post-page/post-page.component').then((m) => m.PostPageComponent),
  canActivate: [groupExistsGuard],
  canDeactivate: [mayLeavePage],
};

export const groupsRoutes: Routes = [
  { path: ':groupId/post/:postId/comments', data: { focus: 'comments' }, ...postPage },
  { path: ':groupId/post/:postId', ...postPage },
  {
    path: ':groupId/scheduled',
    loadComponent: () =>
      import('../posts/scheduled-post-feed.component').then((m) => m.ScheduledPostFeedComponent),
    canActivate: [groupExistsGuard, groupAdminGuard, DevEnvironmentGuard],
  },
  {
    path: '',
    component: GroupsPageComponent,
    children: [
      {
        path: ':groupId',
        loadComponent: () => import('./group.component').then((m) => m.GroupComponent),
        canActivate: [groupExistsGuard],
      },
    ],
  },
];
