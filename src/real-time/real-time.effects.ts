import { ErrorHandler, inject, Injectable } from '@angular/core';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import {
  type CommentReactionUpdate,
  type MessageReactionUpdate,
  type PostReactionUpdate,
} from '@kavo/model/reactions';
import { createEffect } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { concatAll, concatMap, defer, EMPTY } from 'rxjs';
import { RealTimeSocketService } from './real-time-socket.service';
import { type SocketEvent } from './socket-event';

type OwnReaction = Partial<PostReactionUpdate & CommentReactionUpdate & MessageReactionUpdate>;

@Injectable()
export class RealTimeEffects {
  private readonly socket = inject(RealTimeSocketService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly errorHandler = inject(ErrorHandler);

  readonly updates$ = createEffect(() =>
    this.socket.Updates$.pipe(
      concatMap((event) => this.readActions(event)),
      concatAll(),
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

  /** One action, or none for a message that cannot be read: it costs only itself. */
  private async readActions(event: SocketEvent): Promise<Action[]> {
    try {
      // Loaded together with the connection, so this waits for nothing.
      const { toRealTimeAction } = await import('./to-real-time-action');
      const action = toRealTimeAction(event);
      return this.isOvertaken(action) ? [] : [action];
    } catch (error) {
      this.errorHandler.handleError(error);
      return [];
    }
  }

  /**
   * Who likes, takes it back and likes again hears of the first two while the last is still on its way. What tells of the
   * last one has the counts of all others, too.
   */
  private isOvertaken({ reaction }: Action & { reaction?: OwnReaction }): boolean {
    const recordId = reaction?.postId ?? reaction?.commentId ?? reaction?.messageId;
    const underWay = recordId ? this.writes.fieldsUnderWay<{ reactions: unknown }>(recordId) : [];
    return (
      reaction?.userId === currentActor.id && underWay.filter((field) => field === 'reactions').length > 1
    );
  }
}
