import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { LayoutEffects } from './layout.effects';
import { layoutFeature } from './layout.reducer';

export function provideLayoutStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(layoutFeature), provideEffects(LayoutEffects)]);
}
