import { type RecipientStatus, type Task, type TaskUpdateRequest } from '@kavo/model/tasks/task';
import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { type LoadedTasks, TaskCreationActions } from './task-creation.actions';
import { type TasksState } from './tasks.state';

export interface TaskRecipientsChange {
  taskId: string;
  recipientIds: string[];
}

interface Standing {
  taskId: string;
  recipientStatus: RecipientStatus;
  /** When the user marked the task as finished. */
  finishedAt: Date;
}

interface StandingChange extends Standing {
  /** Nothing but a sign that the task was seen: it means nothing to one that has moved on since. */
  isOnlySeen?: boolean;
}

const tasks = createActionGroup({
  source: 'API/Tasks',
  events: {
    'Tasks Requested': emptyProps(),
    'Clear Tasks': emptyProps(),
    'Tasks Failed': emptyProps(),
    'Remove Task': props<{ taskId: string }>(),
    'Task Removed': props<{ taskId: string }>(),
    'Task Updated': props<{ task: Task }>(),
    /** With what was written, for whoever can give it back. */
    'Task Update Failed': props<{ taskId: string; changes: TaskUpdateRequest }>(),
  },
});

export const TaskActions = {
  ...TaskCreationActions,
  ...tasks,
  storeLoadedFromCache: createAction('[API/Tasks] Loaded from Cache', props<{ loadedState: TasksState }>()),
  updateTask: createAction(
    '[API/Tasks] Update a Task',
    props<{ taskId: string; changes: TaskUpdateRequest }>(),
  ),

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

  updateMyRecipientStatus: createAction('[API/Tasks] Update Recipient Status', props<StandingChange>()),
  myRecipientStatusUpdated: createAction('[API/Tasks] Recipients upserted', props<Standing>()),

  addRecipients: createAction('[STORE/Tasks] Recipients Added', props<{ taskId: string; count: number }>()),
  removeRecipient: createAction(
    '[STORE/Tasks] Recipient Removed',
    props<{ taskId: string; status: RecipientStatus }>(),
  ),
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
    props<{ params: TaskRecipientsChange }>(),
  ),
};
