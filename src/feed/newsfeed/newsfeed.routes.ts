import { type Routes } from '@angular/router';
import { NewsfeedPageComponent } from './newsfeed.component';
import { scheduledNewsfeedGuard } from './scheduled-newsfeed.guard';

export const newsfeedRoutes: Routes = [
  {
    path: 'scheduled',
    loadComponent: () =>
      import('../posts/scheduled-post-feed.component').then((m) => m.ScheduledPostFeedComponent),
    canActivate: [scheduledNewsfeedGuard],
  },
  { path: '', component: NewsfeedPageComponent },
];
