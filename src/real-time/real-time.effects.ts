import { ErrorHandler, inject, Injectable } from '@angular/core';
import { createEffect } from '@ngrx/effects';
import { catchError, concatMap, defer, EMPTY } from 'rxjs';
import { RealTimeSocketService } from './real-time-socket.service';

@Injectable()
export class RealTimeEffects {
  private readonly socket = inject(RealTimeSocketService);
  private readonly errorHandler = inject(ErrorHandler);

  /** The mappers of all records come with the first event; until then no screen waits for them. */
  readonly updates$ = createEffect(() =>
    this.socket.Updates$.pipe(
      concatMap((event) =>
        defer(async () => (await import('./to-real-time-action')).toRealTimeAction(event)).pipe(
          catchError((error: unknown) => {
            this.errorHandler.handleError(error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  /** After the effect above, which must not miss the first event. */
  readonly initSocket$ = createEffect(
    () =>
      defer(() => {
        this.socket.init();
        return EMPTY;
      }),
    { dispatch: false },
  );
}
