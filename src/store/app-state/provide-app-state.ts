import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { AppEffects, appLife } from './app.effects';
import { appFeature } from './app.reducer';

export function provideAppState(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(appFeature), provideEffects(appLife, AppEffects)]);
}
