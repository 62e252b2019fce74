import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Task } from '@kavo/model/tasks/task';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  defer,
  delay,
  filter,
  forkJoin,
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
import { AppActions } from '../app-state/app.actions';
import { createSaveStateEffect } from '../state-cache/save-state.effect';
import { createStateCache } from '../state-cache/state-cache';
import { storedStates } from '../state-cache/stored-states';
import { type SubmittedTask } from './task-creation.actions';
import { TaskActions } from './task.actions';
import { TasksBackendService } from './tasks-backend.service';
import { fromCachedState } from './tasks-cache';
import { TasksSelectors } from './tasks.selectors';
import { initialTasksState, TASKS_FEATURE_KEY } from './tasks.state';

/** In milliseconds. */
const TASKS_POLL_INTERVAL = 240_000;
/** Of the finished tasks the newest, among which are those that were finished on another device. */
const FINISHED_COUNT = 20;

interface Loaded<Answer> {
  answer: Answer;
  /** The tasks that were held when the server was asked. */
  asked: Partial<Record<string, Task>>;
}

/** Keeps the tasks as the server has them. */
@Injectable()
export class TasksEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly backend = inject(TasksBackendService);
  private readonly snackbars = inject(SnackbarService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;
  private readonly tasks = this.store.selectSignal(TasksSelectors.selectTaskEntities);

  private readonly cache = createStateCache(TASKS_FEATURE_KEY, storedStates.tasks, initialTasksState, [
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
      switchMap(() => this.cache.loadState()),
      switchMap(async (cached) => ({ cached, unsent: await this.listUnsent() })),
      map(({ cached, unsent }) =>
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

  /** The live channel does not tell what happened before it opened. */
  readonly load$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() =>
        merge(
          this.store.select(TasksSelectors.selectTasksLoading).pipe(filter(Boolean)),
          this.actions.pipe(ofType(RealTimeActions.socketOpened)),
        ),
      ),
      // An action that both clears the tasks and asks for them has passed by then.
      delay(0),
      exhaustMapLast(() => this.loadLists()),
    ),
  );

  readonly announceNew$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.tasksLoaded),
      filter(({ tasks, asked }) =>
        tasks.some(({ id, distributed, taskStatus }) => !distributed && taskStatus === 'new' && !asked[id]),
      ),
      map(() => AppActions.newTasksFound()),
    ),
  );

  readonly loadCompleted$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.loadTasksCompleted),
      mergeMap(({ count, after }) =>
        // The cached copy would take the place of an answer that came before it.
        (this.isEnabled ? this.initialized$ : of(true)).pipe(
          switchMap(() => this.noteHeld(this.backend.getCompletedTasks(count, after))),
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
      switchMap(() => this.noteHeld(this.backend.getTasks()).pipe(switchMap((lists) => this.settle(lists)))),
      take(1),
      catchError((error: unknown) => {
        reportError(error);
        return of(TaskActions.tasksFailed());
      }),
    );
  }

  /** The lists are whole but for what the user has finished: whatever else is held and found nowhere is gone. */
  private settle({ answer: listed, asked }: Loaded<Task[]>): Observable<Action> {
    const missing = findMissing(listed, asked);
    return (missing.length > 0 ? this.findElsewhere(missing) : of([])).pipe(
      map((found) => {
        const foundIds = new Set(found.map(({ id }) => id));
        const goneIds = missing.map(({ id }) => id).filter((id) => !foundIds.has(id));
        const tasks = [...listed, ...found];
        return TaskActions.tasksLoaded({ tasks, asked, goneIds, requestUserIds: authorsOf(tasks) });
      }),
    );
  }

  /** Some are still to be created, others were finished meanwhile, maybe on another device. */
  private findElsewhere(missing: Task[]): Observable<Task[]> {
    const isMineMissing = missing.some(({ pending, distributed }) => !pending && !distributed);
    const finished$ = this.backend.getCompletedTasks(FINISHED_COUNT).pipe(
      map(({ tasks }) => tasks),
      catchError((error: unknown) => {
        reportError(error);
        // Nothing is known of them, so they stay as they are.
        return of(missing);
      }),
    );
    return forkJoin([this.listUnsent(), isMineMissing ? finished$ : of([])]).pipe(
      map(([unsent, finished]) => {
        const unsentIds = new Set(unsent.map(({ clientMessageId }) => clientMessageId));
        return [
          ...missing.filter(({ id, pending }) => pending && unsentIds.has(id)),
          ...finished.filter((task) => missing.some(({ id, pending }) => !pending && id === task.id)),
        ];
      }),
    );
  }

  private listUnsent(): Promise<SubmittedTask[]> {
    return this.writes.listUnsent(TaskActions.addPendingTaskDistributed, TaskActions.addPendingTaskOwn);
  }

  /** Sends a request, noting at each try which tasks are held. */
  private noteHeld<Answer>(request: Observable<Answer>): Observable<Loaded<Answer>> {
    return defer(() => {
      const asked = this.tasks();
      return request.pipe(map((answer) => ({ answer, asked })));
    }).pipe(retryHttp());
  }
}

function findMissing(listed: Task[], asked: Loaded<unknown>['asked']): Task[] {
  const listedIds = new Set(listed.map(({ id }) => id));
  return Object.values(asked).filter(
    (task): task is Task =>
      !!task && !listedIds.has(task.id) && (task.distributed || task.taskStatus !== 'finished'),
  );
}

const authorsOf = (tasks: Task[]) => tasks.map(({ authorId }) => authorId);
