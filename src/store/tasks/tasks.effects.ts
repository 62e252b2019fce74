import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { catchError, filter, interval, map, mergeMap, of, switchMap, take } from 'rxjs';
import { AppActions } from '../app-state/app.actions';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { TaskActions } from './task.actions';
import { TaskListsService } from './task-lists.service';
import { fromCachedState } from './tasks-cache';
import { tasksFeature } from './tasks.reducer';
import { TasksSelectors } from './tasks.selectors';
import { initialTasksState } from './tasks.state';

/** In milliseconds. */
const TASKS_POLL_INTERVAL = 240_000;
export const tasksLife = sliceLife({
  feature: tasksFeature,
  enabledBy: 'tasksEnabled',
  initialState: initialTasksState,
  stored: storedStates.tasks,
  fields: ['entities', 'ids', 'cursorForCompletedTasks'],
  unpack: fromCachedState,
  restored: TaskActions.storeLoadedFromCache,
  savedAfter: [
    TaskActions.tasksLoaded,
    TaskActions.ownTaskAdded,
    TaskActions.taskDistributedAdded,
    TaskActions.updateMyRecipientStatus,
  ],
  load: {
    create: () => {
      const lists = inject(TaskListsService);
      return () => lists.load();
    },
    failed: TaskActions.tasksFailed,
    wanted: ({ isLoading }) => isLoading,
    again: 'when the channel opens',
  },
});

/** What a company without tasks has of them. */
const NOTHING = { tasks: [], asked: {}, goneIds: [], requestUserIds: [] };

/** Keeps the tasks as the server has them. */
@Injectable()
export class TasksEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly snackbars = inject(SnackbarService);
  private readonly lists = inject(TaskListsService);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;

  private readonly initialized$ = this.store
    .select(TasksSelectors.selectTasksInitialized)
    .pipe(filter(Boolean), take(1));

  readonly poll$ = createEffect(() =>
    this.initialized$.pipe(
      switchMap(() => interval(TASKS_POLL_INTERVAL)),
      map(() => TaskActions.tasksRequested()),
    ),
  );

  /** Whoever has asked does not wait for what nobody loads. */
  readonly answerWithoutTasks$ = createEffect(() =>
    this.actions.pipe(
      ofType(TaskActions.tasksRequested),
      filter(() => !this.isEnabled),
      map(() => TaskActions.tasksLoaded(NOTHING)),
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
        (this.isEnabled ? this.initialized$ : of(false)).pipe(
          switchMap((isInitialized) =>
            isInitialized
              ? loadPatiently(this.lists.loadCompleted(count, after), TaskActions.tasksCompletedFailed)
              : of(TaskActions.tasksCompletedLoaded({ ...NOTHING, hasMore: false })),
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
}
