import {
  sortDistributedTasks,
  sortMyFinishedTasks,
  sortMyNewTasks,
  sortMyOpenTasks,
} from '@kavo/model/tasks/task-order';
import { createSelector } from '@ngrx/store';
import { withChanges } from './changes-under-way';
import { tasksFeature } from './tasks.reducer';

const selectTaskEntities = createSelector(
  tasksFeature.selectEntities,
  tasksFeature.selectChangesUnderWay,
  withChanges,
);

/** In the order in which they first came here. */
const selectAllTasks = createSelector(tasksFeature.selectIds, selectTaskEntities, (ids, tasks) =>
  ids.flatMap((id) => tasks[id] ?? []),
);

export const TasksSelectors = {
  selectTasksState: tasksFeature.selectTasksState,
  selectTaskEntities,
  selectAllTasks,
  selectTasksLoading: tasksFeature.selectIsLoading,
  selectTasksFailed: tasksFeature.selectHasFailed,
  selectCompletedTasksLoading: tasksFeature.selectIsCompletedTasksLoading,
  selectTasksInitialized: tasksFeature.selectIsInitialized,
  selectCursorForCompletedTasks: tasksFeature.selectCursorForCompletedTasks,
  selectHasMoreCompletedTasks: tasksFeature.selectHasMoreCompletedTasks,
  selectMyTasksNew: createSelector(selectAllTasks, sortMyNewTasks),
  selectMyTasksOpen: createSelector(selectAllTasks, sortMyOpenTasks),
  selectMyTasksCompleted: createSelector(selectAllTasks, sortMyFinishedTasks),
  selectDistributedTasks: createSelector(selectAllTasks, sortDistributedTasks),
};
