import { type Routes } from '@angular/router';
import { AdventCalendarGuard } from '../advent/advent-calendar.guard';
import { MenuComponent } from './menu.component';

export const homeRoutes: Routes = [
  { path: '', component: MenuComponent },
  {
    path: 'employees',
    loadComponent: () =>
      import('../employees/employee-dictionary.component').then((m) => m.EmployeeDictionaryComponent),
  },
  {
    path: 'advent',
    canActivate: [AdventCalendarGuard],
    loadComponent: () => import('../advent/advent.component').then((m) => m.AdventComponent),
  },
];
