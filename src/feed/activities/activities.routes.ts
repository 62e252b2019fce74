import { AreaPageComponent } from '@kavo/ui/area-page/area-page.component';
import { type Routes } from '@angular/router';

export const activitiesRoutes: Routes = [
  { path: '**', component: AreaPageComponent, data: { titleKey: 'ACTIVITIES.activities' } },
];
