import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { NewsfeedEffects } from './newsfeed.effects';
import { newsfeedFeature, scheduledNewsfeedFeature } from './newsfeed.reducer';

export function provideNewsfeedStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(newsfeedFeature),
    provideState(scheduledNewsfeedFeature),
    provideEffects(NewsfeedEffects),
  ]);
}
