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
      { path: '**', redirectTo: '' },
    ],
  },
];
