import { type Task, type TaskCreationRequest } from '@kavo/model/tasks/task';
import { createActionGroup, props } from '@ngrx/store';

/** A new task as it was written. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedTask {
  task: TaskCreationRequest;
  clientMessageId: string;
  authorId: string;
  distributed: boolean;
}

/** Apart from the others because the queue of pending writes knows them from the start. */
export const TaskCreationActions = createActionGroup({
  source: 'API/Tasks',
  events: {
    'Add Pending Task Distributed': props<SubmittedTask>(),
    'Add Pending Task Own': props<SubmittedTask>(),
    'Task Distributed Added': props<{ task: Task }>(),
    'Own Task Added': props<{ task: Task }>(),
    /** The server has refused it. */
    'Pending Task Removed': props<{ pendingTaskId: string; submitted: SubmittedTask }>(),
  },
});
