import { ErrorHandler, inject, Injectable } from '@angular/core';
import { whenIdle } from '@kavo/platform/page/when-idle';
import { createEffect } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { concatAll, concatMap, from, tap } from 'rxjs';
import { RealTimeSocketService } from './real-time-socket.service';
import { type SocketEvent } from './socket-event';

@Injectable()
export class RealTimeEffects {
  private readonly socket = inject(RealTimeSocketService);
  private readonly errorHandler = inject(ErrorHandler);

  readonly updates$ = createEffect(() =>
    this.socket.Updates$.pipe(
      concatMap((event) => this.readActions(event)),
      concatAll(),
    ),
  );

  /** After the effect above, which must not miss the first event, and after the first screen, which needs no news yet. */
  readonly initSocket$ = createEffect(() => from(whenIdle()).pipe(tap(() => this.socket.init())), {
    dispatch: false,
  });

  /** One action, or none for a message that cannot be read: it costs only itself. */
  private async readActions(event: SocketEvent): Promise<Action[]> {
    try {
      // Loaded together with the connection, so this waits for nothing.
      const { toRealTimeAction } = await import('./to-real-time-action');
      return [toRealTimeAction(event)];
    } catch (error) {
      this.errorHandler.handleError(error);
      return [];
    }
  }
}
