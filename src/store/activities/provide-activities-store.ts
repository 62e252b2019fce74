import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { ActivitiesEffects, activitiesLife } from './activities.effects';
import { activitiesFeature } from './activities.reducer';

export function provideActivitiesStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(activitiesFeature),
    provideEffects(activitiesLife, ActivitiesEffects),
  ]);
}
