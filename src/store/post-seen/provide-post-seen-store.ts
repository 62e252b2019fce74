import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { PostSeenEffects, postSeenLife } from './post-seen.effects';
import { postSeenFeature } from './post-seen.reducer';

export function providePostSeenStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(postSeenFeature),
    provideEffects(postSeenLife, PostSeenEffects),
  ]);
}
