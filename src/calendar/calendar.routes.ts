import { type Routes } from '@angular/router';
import { CalendarShellComponent } from './calendar-shell.component';
import { CalendarGuard } from './calendar.guard';

export const calendarRoutes: Routes = [
  {
    path: '',
    component: CalendarShellComponent,
    canActivate: [CalendarGuard],
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./overview/calendar-overview.component').then((m) => m.CalendarOverviewComponent),
      },
      {
        path: 'event/:id',
        loadComponent: () =>
          import('./event/calendar-event-detail.component').then((m) => m.CalendarEventDetailComponent),
      },
      { path: '**', redirectTo: '' },
    ],
  },
];
