import { InjectionToken } from '@angular/core';

/** Stands in front of the address of every request. Of several the first counts. */
export const CORE_API_BASE_PATH = new InjectionToken<string | string[]>('base-path.core-api', {
  providedIn: 'root',
  factory: () => '',
});
