import { type Routes } from '@angular/router';
import { BookmarksPageComponent } from './bookmarks.component';

export const bookmarksRoutes: Routes = [
  { path: '', component: BookmarksPageComponent },
  { path: ':id', component: BookmarksPageComponent },
];
