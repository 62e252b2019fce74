import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { AdminDashboardUsersActions, AdminDashboardUsersApiActions } from './admin-dashboard-users.actions';
import {
  ADMIN_DASHBOARD_USERS_FEATURE_KEY,
  adminDashboardUsersAdapter,
  initialAdminDashboardUsersState,
} from './admin-dashboard-users.state';

const reducer = createReducer(
  initialAdminDashboardUsersState,
  on(AdminDashboardUsersActions.storeInitialized, (_, { cacheLoadResult }) => ({
    ...cacheLoadResult,
    isInitialized: true,
  })),
  on(AdminDashboardUsersApiActions.loaded, (state, { users, cursor, hasMore }) =>
    adminDashboardUsersAdapter.upsertMany(users, {
      ...state,
      requestCursor: cursor,
      isLoading: hasMore,
      isFresh: !hasMore,
    }),
  ),
  on(AdminDashboardUsersActions.stateReset, () => initialAdminDashboardUsersState),
);

export const adminDashboardUsersFeature = createFeature({
  name: ADMIN_DASHBOARD_USERS_FEATURE_KEY,
  reducer,
  extraSelectors: ({ selectIds, selectEntities }) => ({
    selectAll: createSelector(selectIds, selectEntities, (ids, users) =>
      ids.flatMap((id) => users[id] ?? []),
    ),
  }),
});
