import { type RecordEdit } from '@kavo/model/changes';
import { type RecipientStatus, type Task, type TaskUpdateRequest } from '@kavo/model/tasks/task';
import { createAction, props } from '@ngrx/store';

/** What the author has changed of a task. */
export interface TaskEdit extends RecordEdit<TaskUpdateRequest> {
  taskId: string;
  clientMessageId: string;
}

interface Standing {
  taskId: string;
  recipientStatus: RecipientStatus;
  /** When the user marked the task as finished. */
  finishedAt: Date;
  clientMessageId: string;
}

/** What the signed-in user has made of their own standing with a task. */
export interface StandingChange extends Standing {
  /** Nothing but a sign that the task was seen: it means nothing to one that has moved on since. */
  isOnlySeen?: boolean;
}

export interface TaskRemoval {
  taskId: string;
  clientMessageId: string;
}

interface Refusal {
  error: unknown;
}

/** Apart from the others because the queue of pending writes knows them from the start. */
export const TaskChangeActions = {
  updateTask: createAction('[API/Tasks] Update a Task', props<TaskEdit>()),
  /** Without the task if the answer cannot be read. */
  taskUpdated: createAction('[API/Tasks] Task Updated', props<TaskEdit & { task?: Task }>()),
  taskUpdateFailed: createAction('[API/Tasks] Task Update Failed', props<TaskEdit & Refusal>()),

  updateMyRecipientStatus: createAction('[API/Tasks] Update Recipient Status', props<StandingChange>()),
  myRecipientStatusUpdated: createAction('[API/Tasks] Recipients upserted', props<Standing>()),
  myRecipientStatusRefused: createAction(
    '[API/Tasks] Update Recipient Status Refused',
    props<StandingChange & Refusal>(),
  ),

  removeTask: createAction('[API/Tasks] Remove Task', props<TaskRemoval>()),
  taskRemoved: createAction('[API/Tasks] Task Removed', props<{ taskId: string }>()),
  taskRemovalRefused: createAction('[API/Tasks] Task Removal Refused', props<TaskRemoval & Refusal>()),
};
