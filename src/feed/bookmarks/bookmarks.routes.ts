import { AreaPageComponent } from '@kavo/ui/area-page/area-page.component';
import { type Routes } from '@angular/router';

export const bookmarksRoutes: Routes = [
  { path: '**', component: AreaPageComponent, data: { titleKey: 'kavoWeb.posts.bookmarksPageTitle' } },
];
