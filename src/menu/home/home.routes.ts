import { AreaPageComponent } from '@kavo/ui/area-page/area-page.component';
import { type Routes } from '@angular/router';

export const homeRoutes: Routes = [
  { path: '**', component: AreaPageComponent, data: { titleKey: 'HOME.MENU.menu' } },
];
