import { type Routes, signedIn } from '../http/routes';
import { contentRoutes } from './content/content.routes';
import { tracingRoutes } from './tracing/tracing.routes';
import { userRoutes } from './users/users.routes';

/** Every request of the REST API: one table for each subject. */
export const companyRoutes: Routes = {
  ...tracingRoutes,
  ...signedIn({
    ...contentRoutes,
    ...userRoutes,
  }),
};
