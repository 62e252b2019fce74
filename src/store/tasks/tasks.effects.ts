import { inject, Injectable } from '@angular/core';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Task } from '@kavo/model/tasks/task';
import { RealTimeFacade } from '@kavo/real-time/real-time.facade';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  delay,
  exhaustMap,
  filter,
  interval,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { type SubmittedTask } from './task-creation.actions';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
import { fromCachedState } from './tasks-cache';
import { TasksSelectors } from './tasks.selectors';
import { initialTasksState, TASKS_FEATURE_KEY } from './tasks.state';

/** In milliseconds. */
const TASKS_POLL_INTERVAL = 240_000;

/** Keeps the tasks as the server has them. */
@Injectable()
export class TasksEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly backend = inject(TasksBackendService);
  private readonly realTime = inject(RealTimeFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;
  private readonly tasks = this.store.selectSignal(TasksSelectors.selectTaskEntities);

  private readonly cache = createStateCache(TASKS_FEATURE_KEY, '7774', initialTasksState, [
    'entities',
    'ids',
    'cursorForCompletedTasks',
  ]);
  private readonly initialized$ = this.store
    .select(TasksSelectors.selectTasksInitialized)
    .pipe(filter(Boolean), take(1));

  /** Without it nothing is saved, polled or loaded by itself either. */
  readonly initialize$ = createEffect(() =>
    of(this.isEnabled).pipe(
      filter(Boolean),
      switchMap(() => Promise.all([this.cache.loadState(), listUnsentTasks()])),
      map(([cached, unsent]) =>
        TaskActions.storeLoadedFromCache({ loadedState: fromCachedState(cached, unsent) }),
      ),
    ),
  );

  readonly saveState$ = createSaveStateEffect({
    saveState: this.cache.saveState,
    actionListeners: [
      TaskActions.tasksLoaded,
      TaskActions.ownTaskAdded,
      TaskActions.taskDistributedAdded,
      TaskActions.updateMyRecipientStatus,
    ],
    store: this.store,
    selectFeature: TasksSelectors.selectTasksState,
    actions: this.actions,
    skipUntilObservable: this.initialized$,
  });

  readonly poll$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() => interval(TASKS_POLL_INTERVAL)),
      map(() => TaskActions.tasksRequested()),
    ),
  );

  readonly load$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() =>
        merge(
          this.store.select(TasksSelectors.selectTasksLoading).pipe(filter(Boolean)),
          this.realTime.getSocketReopened(),
        ),
      ),
      // An action that both clears the tasks and asks for them has passed by then.
      delay(0),
      exhaustMap(() => this.loadLists()),
    ),
  );

  readonly loadCompleted$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.loadTasksCompleted),
      mergeMap(({ count, after }) =>
        this.noteHeld(this.backend.getCompletedTasks(count, after)).pipe(
          map(({ answer: { tasks, after: cursor, hasMore }, asked }) =>
            TaskActions.tasksCompletedLoaded({
              tasks,
              asked,
              requestUserIds: authorsOf(tasks),
              cursor,
              hasMore,
            }),
          ),
          catchError((error: unknown) => {
            reportError(error);
            this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true });
            return of(TaskActions.tasksCompletedFailed());
          }),
        ),
      ),
    ),
  );

  /** Lists that were on their way when the tasks were cleared are asked for again. */
  private loadLists(): Observable<Action> {
    return this.actions.pipe(
      ofType(TaskActions.clearTasks),
      startWith(undefined),
      switchMap(() => this.noteHeld(this.backend.getTasks())),
      take(1),
      map(({ answer: tasks, asked }) =>
        TaskActions.tasksLoaded({ tasks, asked, requestUserIds: authorsOf(tasks) }),
      ),
      catchError((error: unknown) => {
        reportError(error);
        return of(TaskActions.tasksFailed());
      }),
    );
  }

  /** Sends a request, noting at each try which tasks are held. */
  private noteHeld<Answer>(
    request: Observable<Answer>,
  ): Observable<{ answer: Answer; asked: Partial<Record<string, Task>> }> {
    return defer(() => {
      const asked = this.tasks();
      return request.pipe(map((answer) => ({ answer, asked })));
    }).pipe(retryHttp());
  }
}

const authorsOf = (tasks: Task[]) => tasks.map(({ authorId }) => authorId);

async function listUnsentTasks(): Promise<SubmittedTask[]> {
  const types: string[] = [TaskActions.addPendingTaskDistributed.type, TaskActions.addPendingTaskOwn.type];
  const unsent = await pendingActionsTable.listPendingActions();
  return unsent
    .filter(({ actionType, ownerId }) => types.includes(actionType) && ownerId === currentActor.id)
    .map(({ actionPayload }) => actionPayload as unknown as SubmittedTask);
}
