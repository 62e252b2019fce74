import { type EnvironmentProviders } from '@angular/core';
import { environment } from '@kavo/platform/environment/build';

/** Shows actions and states to the browser's inspection tool; loaded only where a developer has one. */
export async function provideStoreInspection(): Promise<EnvironmentProviders[]> {
  if (!('__REDUX_DEVTOOLS_EXTENSION__' in globalThis)) {
    return [];
  }
  const { provideStoreDevtools } = await import('@ngrx/store-devtools');
  return [
    provideStoreDevtools({
      name: environment.production ? 'Kavo' : 'Kavo-Development',
      maxAge: 100,
      logOnly: environment.production,
      connectInZone: false,
    }),
  ];
}
