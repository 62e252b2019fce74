import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  groupBy,
  map,
  mergeMap,
  type Observable,
  of,
  pipe,
  tap,
} from 'rxjs';
import { concatMapOnce } from './concat-map-once';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
import { TasksSelectors } from './tasks.selectors';

const FORBIDDEN = 403;
const GONE = [404, 410];
/** So often the server may fail before the user learns that a change is still not made. */
const QUIET_TRIES = 5;

/** What the user changes. New tasks are sent by the queue of pending writes. */
@Injectable()
export class TaskChangesEffects {
  private readonly actions = inject(Actions);
  private readonly backend = inject(TasksBackendService);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(Store).selectSignal(TasksSelectors.selectTaskEntities);

  readonly update$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.updateTask),
      inOrderForEachTask(({ taskId, changes }) =>
        this.insist(this.backend.updateTask(taskId, changes)).pipe(
          map((task) => TaskActions.taskUpdated({ task })),
          catchError((error: unknown) => {
            const failure = TaskActions.taskUpdateFailed({ taskId, changes });
            if (hasStatus(error, ...GONE)) {
              return of(failure, this.forget(taskId));
            }
            this.sayWhy(error);
            return of(failure);
          }),
        ),
      ),
    ),
  );

  readonly sayRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(TaskActions.pendingTaskRemoved),
        tap(() => this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  readonly remove$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.removeTask),
      concatMapOnce(
        ({ taskId }) => taskId,
        ({ taskId }) =>
          this.backend.deleteTask(taskId).pipe(
            map((removedId) => TaskActions.taskRemoved({ taskId: removedId })),
            catchError((error: unknown) => {
              // An earlier try or another device was faster.
              if (hasStatus(error, ...GONE)) {
                return of(TaskActions.taskRemoved({ taskId }));
              }
              this.sayWhy(error);
              return [];
            }),
          ),
      ),
    ),
  );

  readonly updateMyStatus$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.updateMyRecipientStatus),
      inOrderForEachTask(({ taskId, recipientStatus, finishedAt, isOnlySeen }) =>
        isOnlySeen && this.tasks()[taskId]?.taskStatus !== 'new'
          ? EMPTY
          : this.insist(this.backend.updateMyRecipientStatus(taskId, recipientStatus)).pipe(
              map((answered = recipientStatus) =>
                TaskActions.myRecipientStatusUpdated({ taskId, recipientStatus: answered, finishedAt }),
              ),
              catchError((error: unknown) => {
                if (hasStatus(error, FORBIDDEN, ...GONE)) {
                  return of(this.forget(taskId));
                }
                this.sayWhy(error);
                return [];
              }),
            ),
      ),
    ),
  );

  readonly removeRecipient$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.removeRecipientFromTask),
      concatMapOnce(
        ({ params: { taskId, recipientIds } }) => [taskId, ...recipientIds].join(),
        ({ params }) =>
          this.insist(this.backend.removeRecipients(params)).pipe(
            map(() => TaskActions.removedRecipientFromTask({ params })),
            catchError((error: unknown) => {
              this.sayWhy(error);
              return of(TaskActions.removeRecipientError({ params }));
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
            if (hasStatus(error, 500) && ++failures === QUIET_TRIES) {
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
      hasStatus(error, FORBIDDEN) ? 'TASKS.RECIPIENTS.error.403' : 'TASKS.RECIPIENTS.error.default',
      { withTranslation: true },
    );
  }
}

/** Tasks do not wait for each other, but the last word on one of them must also reach the server last. */
const inOrderForEachTask = <Change extends { taskId: string }>(
  request: (change: Change) => Observable<Action>,
) =>
  pipe(
    groupBy(({ taskId }: Change) => taskId),
    mergeMap((ofTask) => ofTask.pipe(concatMap(request))),
  );

const hasStatus = (error: unknown, ...statuses: number[]) =>
  error instanceof HttpErrorResponse && statuses.includes(error.status);
