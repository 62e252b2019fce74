import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isForbidden, isGone, statusOf } from '@kavo/core/http/error-status';
import { retryHttp } from '@kavo/core/http/retry-http';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { leftOf } from '@kavo/model/changes';
import { changedTogether } from '@kavo/model/tasks/task.requests';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  defer,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  scan,
  tap,
  withLatestFrom,
} from 'rxjs';
import { CancellableChanges, Unwanted } from '../cancellable-changes.service';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
import { tasksFeature } from './tasks.reducer';

/** So often the server may fail before the user learns that a change is still not made. */
const QUIET_TRIES = 5;

/** What the user takes away, and what becomes of changes that the queue of pending writes could not send. */
@Injectable()
export class TaskChangesEffects {
  private readonly actions = inject(Actions);
  private readonly backend = inject(TasksBackendService);
  private readonly changes = inject(CancellableChanges);
  private readonly refused = inject(RefusedWrites);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(Store).selectSignal(tasksFeature.selectEntities);

  private readonly goneIds$ = this.actions.pipe(
    ofType(
      TaskActions.taskRemoved,
      TaskActions.tasksLoaded,
      TaskActions.tasksCompletedLoaded,
      RealTimeActions.distributedTaskDeleted,
      RealTimeActions.receivedTaskDeleted,
    ),
    map((action) =>
      'goneIds' in action ? action.goneIds : ['task' in action ? action.task.id : action.taskId],
    ),
    scan((all, ids) => new Set([...all, ...ids]), new Set<string>()),
  );

  readonly forgetGone$ = createEffect(() =>
    this.actions.pipe(
      ofType(
        TaskActions.taskUpdateFailed,
        TaskActions.myRecipientStatusRefused,
        TaskActions.taskRemovalRefused,
      ),
      // Nobody has asked for a sign that a task was seen.
      filter((action) => !('isOnlySeen' in action && action.isOnlySeen)),
      mergeMap(({ type, taskId, error }) => {
        // Whoever may not tick a task off has it no more; its author may only not change it.
        const isTick = type === TaskActions.myRecipientStatusRefused.type;
        if (isGone(error) || (isTick && isForbidden(error))) {
          return of(this.forget(taskId));
        }
        this.sayWhy(error);
        return EMPTY;
      }),
    ),
  );

  /** What has been written over since is not to come back. */
  readonly dropFormerEdits$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(TaskActions.taskUpdated),
        withLatestFrom(this.refused.list$(TaskActions.updateTask)),
        tap(([taken, edits]) =>
          this.refused.writeOver(
            edits.filter(({ taskId }) => taskId === taken.taskId),
            (edit) => leftOf(edit, taken, changedTogether),
          ),
        ),
      ),
    { dispatch: false },
  );

  /** Nobody can open them any more. */
  readonly dropEditsOfGone$ = createEffect(
    () =>
      combineLatest([this.goneIds$, this.refused.list$(TaskActions.updateTask)]).pipe(
        tap(([goneIds, edits]) =>
          edits
            // A list that was asked for before a task existed lacks it as well.
            .filter(({ taskId }) => goneIds.has(taskId) && !this.tasks()[taskId])
            .forEach(({ clientMessageId }) => void this.refused.takeBack(clientMessageId)),
        ),
      ),
    { dispatch: false },
  );

  readonly sayRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(TaskActions.pendingTaskRemoved),
        tap(() => this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  readonly removeRecipient$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.removeRecipientFromTask),
      mergeMap(({ params }) =>
        this.insist(this.changes.whileWanted(params, this.backend.removeRecipients(params))).pipe(
          map(() => TaskActions.removedRecipientFromTask({ params })),
          catchError((error: unknown) => {
            if (!(error instanceof Unwanted)) {
              this.sayWhy(error);
            }
            return of(TaskActions.removeRecipientError({ params, error }));
          }),
        ),
      ),
    ),
  );

  /** Tries until the server takes the change. Of a lost connection the app tells elsewhere. */
  private insist<Answer>(request: Observable<Answer>): Observable<Answer> {
    return defer(() => {
      let failures = 0;
      return request.pipe(
        tap({
          error: (error: unknown) => {
            if (statusOf(error) === 500 && ++failures === QUIET_TRIES) {
              this.sayWhy(error);
            }
          },
        }),
        retryHttp(),
      );
    });
  }

  private forget(taskId: string): Action {
    this.snackbars.dispatchError('TASK.info.dialog.delete.content', { withTranslation: true });
    return TaskActions.taskRemoved({ taskId });
  }

  private sayWhy(error: unknown): void {
    reportError(error);
    this.snackbars.dispatchError(
      isForbidden(error) ? 'TASKS.RECIPIENTS.error.403' : 'TASKS.RECIPIENTS.error.default',
      { withTranslation: true },
    );
  }
}
