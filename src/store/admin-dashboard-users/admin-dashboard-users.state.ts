import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type User } from '@kavo/model/users/user';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

export const ADMIN_DASHBOARD_USERS_FEATURE_KEY = 'admin-dashboard-user-store';

export interface AdminDashboardUsersState extends EntityState<User> {
  isLoading: boolean;
  isInitialized: boolean;
  isFresh: boolean;
  requestCursor: CursorDTO | null;
}

export const adminDashboardUsersAdapter = createEntityAdapter<User>();

export const initialAdminDashboardUsersState: AdminDashboardUsersState =
  adminDashboardUsersAdapter.getInitialState({
    isLoading: false,
    isInitialized: false,
    isFresh: false,
    requestCursor: null,
  });
