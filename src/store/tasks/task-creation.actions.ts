import { type Asked } from '@kavo/model/answers';
import { type Task, type TaskCreationRequest } from '@kavo/model/tasks/task';
import { createActionGroup, props } from '@ngrx/store';

/** A new task as it was written. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedTask {
  task: TaskCreationRequest;
  clientMessageId: string;
  authorId: string;
  distributed: boolean;
}

export interface LoadedTasks {
  tasks: Task[];
  /** What was held when the server was asked. */
  asked: Asked<Task>;
  /** Of those held then, the ones that are found in no list any more. */
  goneIds: string[];
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

/** Apart from the others because the queue of pending writes knows them from the start. */
export const TaskCreationActions = createActionGroup({
  source: 'API/Tasks',
  events: {
    'Add Pending Task Distributed': props<SubmittedTask>(),
    'Add Pending Task Own': props<SubmittedTask>(),
    'Task Distributed Added': props<{ task: Task }>(),
    'Own Task Added': props<{ task: Task }>(),
    /** Those that are still to be created are among them. */
    'Tasks Loaded': props<LoadedTasks>(),
    /** The server has refused it. */
    'Pending Task Removed': props<{ pendingTaskId: string; submitted: SubmittedTask }>(),
  },
});
