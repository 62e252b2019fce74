import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { UsersEffects, usersLife } from './users.effects';
import { usersFeature } from './users.reducer';

export function provideUsersStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(usersFeature), provideEffects(usersLife, UsersEffects)]);
}
