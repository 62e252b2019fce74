import { takeAnswer } from '@kavo/model/answers';
import { type Task } from '@kavo/model/tasks/task';
import { buildPendingTask, requestOf } from '@kavo/model/tasks/task.requests';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, on } from '@ngrx/store';
import { type LoadedTasks } from './task-creation.actions';
import { TaskActions } from './task.actions';
import {
  type ChangeUnderWay,
  editUnderWay,
  removalUnderWay,
  standingUnderWay,
  withChanges,
} from './changes-under-way';
import { initialTasksState, TASKS_FEATURE_KEY, tasksAdapter, type TasksState } from './tasks.state';

/** Takes what its author fills in, and these fields. */
const takeOver = (state: TasksState, task: Task, ...others: (keyof Task)[]): TasksState => {
  const fields = [...Object.keys(requestOf(task)), ...others] as (keyof Task)[];
  const changes = Object.fromEntries(fields.map((field) => [field, task[field]]));
  return tasksAdapter.updateOne({ id: task.id, changes }, state);
};

/** Once the server tells of a task, what stood for it until then goes, also if the server named it anew. */
const withoutPending = (state: TasksState, tasks: Task[]): TasksState =>
  tasksAdapter.removeMany(
    tasks
      .flatMap(({ id, clientContentId }) => [id, clientContentId ?? id])
      .filter((id) => state.entities[id]?.pending),
    state,
  );

/** What has changed here since the server was asked is newer than its answer. */
const receiveList = (
  state: TasksState,
  { tasks, asked, goneIds }: Pick<LoadedTasks, 'tasks' | 'asked' | 'goneIds'>,
): TasksState => {
  const { entities } = state;
  const listed = tasks.filter(({ id }) => entities[id] || !asked[id]);
  const confirmed = withoutPending(state, listed);
  return tasksAdapter.setMany(
    listed.map((task) => takeAnswer(confirmed.entities[task.id], task, asked[task.id])),
    tasksAdapter.removeMany(
      goneIds.filter((id) => entities[id] === asked[id]),
      confirmed,
    ),
  );
};

const beginChange = (state: TasksState, change: ChangeUnderWay): TasksState => ({
  ...state,
  changesUnderWay: [...state.changesUnderWay, change],
});

const endChange = (state: TasksState, { clientMessageId }: { clientMessageId: string }): TasksState => ({
  ...state,
  changesUnderWay: state.changesUnderWay.filter((each) => each.clientMessageId !== clientMessageId),
});

const reducer = createReducer(
  initialTasksState,
  on(TaskActions.storeLoadedFromCache, ({ isCompletedTasksLoading }, { loadedState }) => ({
    ...loadedState,
    isCompletedTasksLoading,
    isInitialized: true,
  })),
  on(TaskActions.tasksRequested, (state) => ({ ...state, isLoading: true })),
  on(TaskActions.tasksLoaded, (state, loaded) => ({
    ...receiveList(state, loaded),
    isFresh: true,
    isLoading: false,
    hasFailed: false,
  })),
  on(TaskActions.tasksFailed, (state) => ({ ...state, isLoading: false, hasFailed: true })),

  on(TaskActions.tasksCompletedRequested, (state) => ({ ...state, isCompletedTasksLoading: true })),
  on(TaskActions.tasksCompletedLoaded, (state, loaded) => ({
    ...receiveList(state, loaded),
    isFresh: true,
    isCompletedTasksLoading: false,
    cursorForCompletedTasks: loaded.cursor,
    hasMoreCompletedTasks: loaded.hasMore,
  })),
  on(TaskActions.tasksCompletedFailed, (state) => ({ ...state, isCompletedTasksLoading: false })),

  on(
    TaskActions.addPendingTaskDistributed,
    TaskActions.addPendingTaskOwn,
    (state, { task, clientMessageId, authorId, distributed }) =>
      tasksAdapter.addOne(buildPendingTask(task, clientMessageId, authorId, distributed), state),
  ),
  on(TaskActions.pendingTaskRemoved, (state, { pendingTaskId }) =>
    tasksAdapter.removeOne(pendingTaskId, state),
  ),

  on(TaskActions.taskRemoved, (state, { taskId }) =>
    tasksAdapter.removeOne(taskId, {
      ...state,
      changesUnderWay: state.changesUnderWay.filter((change) => change.taskId !== taskId),
    }),
  ),
  on(TaskActions.updateTask, (state, edit) => beginChange(state, editUnderWay(edit))),
  on(TaskActions.taskUpdated, (state, { task, ...edit }) => {
    const ended = endChange(state, edit);
    return task ? takeOver(ended, task, 'detailStatus') : ended;
  }),
  on(TaskActions.updateMyRecipientStatus, (state, change) =>
    change.isOnlySeen
      ? state
      : beginChange(
          state,
          standingUnderWay(change, withChanges(state.entities, state.changesUnderWay)[change.taskId]),
        ),
  ),
  on(TaskActions.myRecipientStatusUpdated, (state, { taskId, recipientStatus, finishedAt, ...change }) =>
    tasksAdapter.updateOne(
      { id: taskId, changes: { taskStatus: recipientStatus, finishedAt } },
      endChange(state, change),
    ),
  ),
  on(TaskActions.removeTask, (state, removal) => beginChange(state, removalUnderWay(removal))),
  on(
    TaskActions.taskUpdateFailed,
    TaskActions.myRecipientStatusRefused,
    TaskActions.taskRemovalRefused,
    endChange,
  ),

  // Server and live channel both tell of a new task; the second one must not undo what has changed since.
  on(
    TaskActions.taskDistributedAdded,
    TaskActions.ownTaskAdded,
    RealTimeActions.distributedTaskCreated,
    RealTimeActions.receivedTaskCreated,
    (state, { task }) => tasksAdapter.addOne(task, withoutPending(state, [task])),
  ),
  on(RealTimeActions.distributedTaskDeleted, RealTimeActions.receivedTaskDeleted, (state, { task }) =>
    tasksAdapter.removeOne(task.id, state),
  ),
  on(RealTimeActions.distributedTaskUpdated, (state, { task }) =>
    takeOver(state, task, 'taskStatus', 'detailStatus', 'recipientCount'),
  ),
  on(RealTimeActions.receivedTaskUpdated, (state, { task }) =>
    takeOver(state, task, 'taskStatus', 'detailStatus', 'finishedAt'),
  ),
  on(TaskActions.commentsChanged, (state, { taskId: id, added }) =>
    tasksAdapter.mapOne(
      { id, map: (task) => ({ ...task, commentCount: Math.max((task.commentCount ?? 0) + added, 0) }) },
      state,
    ),
  ),
);

export const tasksFeature = createFeature({ name: TASKS_FEATURE_KEY, reducer });
