import { type User } from '@kavo/model/users/user';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type AdminDashboardUsersState } from './admin-dashboard-users.state';

export const AdminDashboardUsersActions = createActionGroup({
  source: 'Store/Admin Dashboard Users',
  events: {
    'State initialize': emptyProps(),
    'Store Initialized': props<{ cacheLoadResult: AdminDashboardUsersState }>(),
    'State reset': emptyProps(),
  },
});

export const AdminDashboardUsersApiActions = createActionGroup({
  source: 'API/Admin Dashboard Users',
  events: {
    Loaded: props<{ users: User[]; cursor: AdminDashboardUsersState['requestCursor']; hasMore: boolean }>(),
  },
});
