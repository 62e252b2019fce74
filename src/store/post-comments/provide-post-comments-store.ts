import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { postCommentsEffects } from './post-comments.effects';
import { postCommentsFeature } from './post-comments';

export function providePostCommentsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(postCommentsFeature), provideEffects(postCommentsEffects)]);
}
