import { type Routes, signedIn } from '../http/routes';
import { assistantRoutes } from './assistant/assistant.routes';
import { calendarRoutes } from './calendar/calendar.routes';
import { contentRoutes } from './content/content.routes';
import { fileRoutes, mediaRoutes } from './files/files.routes';
import { menuItemPages } from './menu-items/menu-items.pages';
import { menuItemRoutes } from './menu-items/menu-items.routes';
import { quietTimeRoutes } from './quiet-time/quiet-time.routes';
import { taskRoutes } from './tasks/tasks.routes';
import { tracingRoutes } from './tracing/tracing.routes';
import { userRoutes } from './users/users.routes';

/** Every request of the REST API: one table for each subject. */
export const companyRoutes: Routes = {
  ...mediaRoutes,
  ...menuItemPages,
  ...tracingRoutes,
  ...signedIn({
    ...assistantRoutes,
    ...calendarRoutes,
    ...contentRoutes,
    ...fileRoutes,
    ...menuItemRoutes,
    ...quietTimeRoutes,
    ...taskRoutes,
    ...userRoutes,
  }),
};
