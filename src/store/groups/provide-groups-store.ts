import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { GroupsEffects, groupsLife } from './groups.effects';
import { groupsFeature } from './groups.reducer';

export function provideGroupsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(groupsFeature), provideEffects(groupsLife, GroupsEffects)]);
}
