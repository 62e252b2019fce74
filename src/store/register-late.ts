import {
  createEnvironmentInjector,
  EnvironmentInjector,
  type EnvironmentProviders,
  inject,
} from '@angular/core';

/** For a slice that nobody needs at the start: its facade registers it, when it is first asked for. */
export function registerLate(...slice: EnvironmentProviders[]): void {
  createEnvironmentInjector(slice, inject(EnvironmentInjector));
}
