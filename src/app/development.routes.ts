import { type Routes } from '@angular/router';

/** Screens for developers. Builds for them take `development.routes.widgets.ts` in place of this file. */
export const developmentRoutes: Routes = [];
