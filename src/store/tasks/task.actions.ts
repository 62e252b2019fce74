/*
 * Gathers the actions of the tasks store into one `TaskActions` object, so that the facade, the
 * list loader and the cache reader need a single import. The creation and change groups are
 * declared in files of their own and merged here with those for loading, finished tasks and
 * recipients. Loading and removing a recipient each have separate actions for the start, the
 * success and the failure.
 */
import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { TaskChangeActions } from './task-change.actions';
import { type LoadedTasks, TaskCreationActions } from './task-creation.actions';
import { type TasksState } from './tasks.state';

/**
 * Does not say whether people are added or removed: the action or the backend method that takes it
 * decides.
 */
export interface TaskRecipientsChange {
  taskId: string;
  recipientIds: string[];
}

const tasks = createActionGroup({
  source: 'API/Tasks',
  events: {
    'Tasks Requested': emptyProps(),
    'Tasks Failed': emptyProps(),
    /** How many there are more than before; one less is -1. */
    'Comments Changed': props<{ taskId: string; added: number }>(),
  },
});

/**
 * With equal names the later spread or key wins silently, so a new action needs a name that
 * neither imported group has.
 */
export const TaskActions = {
  ...TaskCreationActions,
  ...TaskChangeActions,
  ...tasks,
  storeLoadedFromCache: createAction('[API/Tasks] Loaded from Cache', props<{ loadedState: TasksState }>()),

  tasksCompletedRequested: createAction('[API/Tasks] Completed Tasks Requested'),
  loadTasksCompleted: createAction(
    '[STORE/Tasks] Load Completed Tasks',
    props<{ count: number; after?: string | null }>(),
  ),
  tasksCompletedLoaded: createAction(
    '[API/Tasks] Completed Tasks Loaded',
    props<LoadedTasks & { cursor?: string | null; hasMore: boolean }>(),
  ),
  tasksCompletedFailed: createAction('[API/Tasks] Completed Tasks Failed'),

  removeRecipientFromTask: createAction(
    '[API/Tasks] Remove Task From User',
    props<{ params: TaskRecipientsChange }>(),
  ),
  removedRecipientFromTask: createAction(
    '[API/Tasks] Removed Task From User',
    props<{ params: TaskRecipientsChange }>(),
  ),
  removeRecipientError: createAction(
    '[API/Tasks] Remove Task From User Error',
    props<{ params: TaskRecipientsChange; error: unknown }>(),
  ),
};
