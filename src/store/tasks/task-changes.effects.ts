import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { catchError, concatMap, EMPTY, groupBy, map, mergeMap, type Observable, of, pipe, tap } from 'rxjs';
import { concatMapOnce } from './concat-map-once';
import { type TaskDraft, taskDraftIdentity, toTaskDraft } from './task-draft';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
import { TasksSelectors } from './tasks.selectors';

const FORBIDDEN = 403;
const GONE = [404, 410];

/** What the user changes. New tasks are sent by the queue of pending writes. */
@Injectable()
export class TaskChangesEffects {
  private readonly actions = inject(Actions);
  private readonly backend = inject(TasksBackendService);
  private readonly drafts = inject(DraftsService);
  private readonly snackbars = inject(SnackbarService);
  private readonly tasks = inject(Store).selectSignal(TasksSelectors.selectTaskEntities);

  readonly update$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.updateTask),
      inOrderForEachTask(({ taskId, changes }) =>
        this.backend.updateTask(taskId, changes).pipe(
          retryHttp(),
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
          : this.backend.updateMyRecipientStatus(taskId, recipientStatus).pipe(
              retryHttp(),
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
          this.backend.removeRecipients(params).pipe(
            retryHttp(),
            map(() => TaskActions.removedRecipientFromTask({ params })),
            catchError((error: unknown) => {
              this.sayWhy(error);
              return of(TaskActions.removeRecipientError({ params }));
            }),
          ),
      ),
    ),
  );

  /** The text of a refused task waits in the dialog for new ones, unless another one was begun there. */
  readonly giveBackRefused$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(TaskActions.pendingTaskRemoved),
        tap(() => this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true })),
        concatMap(async ({ submitted: { task, authorId } }) => {
          const identity = taskDraftIdentity(authorId);
          const begun = await this.drafts.getDraft<TaskDraft>(identity);
          if (!begun?.summary.trim() && !begun?.body.trim()) {
            this.drafts.saveDraft(identity, toTaskDraft(task, authorId));
          }
        }),
      ),
    { dispatch: false },
  );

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
