import { type Routes, signedIn } from '../http/routes';
import { activityRoutes } from './activities/activities.routes';
import { analyticsPages, analyticsRoutes } from './analytics/analytics.routes';
import { assistantRoutes } from './assistant/assistant.routes';
import { calendarRoutes } from './calendar/calendar.routes';
import { chatRoutes } from './chats/chats.routes';
import { commentRoutes } from './comments/comments.routes';
import { contentRoutes } from './content/content.routes';
import { fileRoutes, mediaRoutes } from './files/files.routes';
import { groupRoutes } from './groups/groups.routes';
import { menuItemPages } from './menu-items/menu-items.pages';
import { menuItemRoutes } from './menu-items/menu-items.routes';
import { postRoutes } from './posts/posts.routes';
import { quietTimeRoutes } from './quiet-time/quiet-time.routes';
import { searchRoutes } from './searches/searches.routes';
import { taskRoutes } from './tasks/tasks.routes';
import { tracingRoutes } from './tracing/tracing.routes';
import { userRoutes } from './users/users.routes';

/** Every request of the REST API: one table for each subject. */
export const companyRoutes: Routes = {
  ...mediaRoutes,
  ...analyticsPages,
  ...menuItemPages,
  ...tracingRoutes,
  ...signedIn({
    ...activityRoutes,
    ...analyticsRoutes,
    ...assistantRoutes,
    ...calendarRoutes,
    ...chatRoutes,
    ...commentRoutes,
    ...contentRoutes,
    ...fileRoutes,
    ...groupRoutes,
    ...menuItemRoutes,
    ...postRoutes,
    ...quietTimeRoutes,
    ...searchRoutes,
    ...taskRoutes,
    ...userRoutes,
  }),
};
