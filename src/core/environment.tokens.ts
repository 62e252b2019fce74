import { InjectionToken } from '@angular/core';
import { environment } from '@kavo/platform/environment/build';

export const ENVIRONMENT_NAME = new InjectionToken<string>('Environment Name', {
  providedIn: 'root',
  factory: () => environment.name,
});

export const WEB_ORIGIN = new InjectionToken<string>('Web Origin', {
  providedIn: 'root',
  factory: () => location.origin,
});
