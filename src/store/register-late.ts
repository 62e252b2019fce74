import {
  createEnvironmentInjector,
  EnvironmentInjector,
  type EnvironmentProviders,
  inject,
  Injector,
  type Type,
} from '@angular/core';
import { loadWhenIdle } from '@kavo/platform/page/load-when-idle';
import { type Observable, shareReplay, startWith, switchMap } from 'rxjs';

/** For a slice that nobody needs at the start: its facade registers it, when it is first asked for. */
export function registerLate(...slice: EnvironmentProviders[]): void {
  createEnvironmentInjector(slice, inject(EnvironmentInjector));
}

/** What the first screen shows of such a slice, whose code is loaded once that stands; `initial` until then. */
export function readLate<Facade, Value>(
  load: () => Promise<Type<Facade>>,
  read: (facade: Facade) => Observable<Value>,
  initial: Value,
): Observable<Value> {
  const injector = inject(Injector);
  return loadWhenIdle(load).pipe(
    switchMap((facade) => read(injector.get(facade))),
    startWith(initial),
    shareReplay(1),
  );
}
