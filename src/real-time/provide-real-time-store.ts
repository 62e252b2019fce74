/*
 * Registers the connection state together with the effects, whose start also opens the socket,
 * since `initSocket$` calls `RealTimeSocketService.init`.
 */
import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { RealTimeEffects } from './real-time.effects';
import { realTimeFeature } from './real-time.reducer';

export function provideRealTimeStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(realTimeFeature), provideEffects(RealTimeEffects)]);
}
