/*
 * Maps the addresses of the task area to pages: the details of one task and its standings are
 * fetched when they are first opened, while the three lists are children of one overview and load
 * with the routes themselves. Guards decide on entry for each page of a single task, and the two
 * detail pages also ask on leaving.
 */
import { type Routes } from '@angular/router';
import { CommentsFacade } from '@kavo/store/comments/comments.facade';
import { TaskCommentFacade } from '@kavo/store/task-comments/task-comment.facade';
import { mayLeavePage } from '@kavo/ui/dialogs/ask-before-leaving';
import { TaskOverviewComponent } from './lists/task-overview.component';
import { TasksActorComponent } from './lists/tasks-actor.component';
import { TasksCompletedComponent } from './lists/tasks-completed.component';
import { TasksSharedComponent } from './lists/tasks-shared.component';
import { receivedTaskGuard, taskAuthorGuard, taskExistsGuard } from './task-guards';

/** Comments of a task are shown like those of a post. */
const providers = [{ provide: CommentsFacade, useExisting: TaskCommentFacade }];

/**
 * The router takes the first match, so '**' has to stay last. An unknown path goes from there to
 * '' and on to 'actor'.
 */
export const tasksRoutes: Routes = [
  {
    path: 'actor/:id',
    canActivate: [receivedTaskGuard],
    canDeactivate: [mayLeavePage],
    providers,
    loadComponent: () =>
      import('./detail/tasks-actor-detail.component').then((m) => m.TasksActorDetailComponent),
  },
  {
    path: 'shared/:id',
    canActivate: [taskAuthorGuard],
    canDeactivate: [mayLeavePage],
    providers,
    loadComponent: () =>
      import('./detail/tasks-shared-detail.component').then((m) => m.TasksSharedDetailComponent),
  },
  { path: 'shared/:id/pending', pathMatch: 'full', redirectTo: 'shared/:id/pending/done' },
  ...['done', 'open'].map((tab) => ({
    path: `shared/:id/pending/${tab}`,
    data: { tab },
    canActivate: [taskExistsGuard],
    // Both tabs show the same component, and the route's data tells them apart. For example,
    // shared/7/pending leads to shared/7/pending/done with tab 'done'.
    loadComponent: () =>
      import('./standings/tasks-shared-standings.component').then((m) => m.TasksSharedStandingsComponent),
  })),
  {
    path: '',
    component: TaskOverviewComponent,
    children: [
      { path: 'actor', component: TasksActorComponent },
      { path: 'shared', component: TasksSharedComponent },
      { path: 'completed', component: TasksCompletedComponent },
      { path: '', redirectTo: 'actor', pathMatch: 'full' },
    ],
  },
  { path: '**', redirectTo: '' },
];
