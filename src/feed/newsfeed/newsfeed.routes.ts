import { AreaPageComponent } from '@kavo/ui/area-page/area-page.component';
import { type Routes } from '@angular/router';

export const newsfeedRoutes: Routes = [
  { path: '**', component: AreaPageComponent, data: { titleKey: 'NAVIGATION_BAR.news' } },
];
