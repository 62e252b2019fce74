import { AreaPageComponent } from '@kavo/ui/area-page/area-page.component';
import { type Routes } from '@angular/router';

export const tasksRoutes: Routes = [
  { path: '**', component: AreaPageComponent, data: { titleKey: 'HOME.MENU.tasks' } },
];
