import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { AdminDashboardUsersEffects } from './admin-dashboard-users.effects';
import { adminDashboardUsersFeature } from './admin-dashboard-users.reducer';

export function provideAdminDashboardUsersStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(adminDashboardUsersFeature),
    provideEffects(AdminDashboardUsersEffects),
  ]);
}
