import { type Records } from '@kavo/model/answers';
import { type Task } from '@kavo/model/tasks/task';
import { contentOf } from '@kavo/model/tasks/task.requests';
import { type StandingChange, type TaskEdit } from './task-change.actions';

/** What the user has made of a task while the server does not know it yet. */
export interface ChangeUnderWay {
  clientMessageId: string;
  taskId: string;
  /** They lie over the task as the server has it. */
  fields: Partial<Task>;
}

export const editUnderWay = ({ clientMessageId, taskId, changes }: TaskEdit): ChangeUnderWay => ({
  clientMessageId,
  taskId,
  fields: contentOf(taskId, changes),
});

/** The box shows it at once; the task stays in its list until the server has answered. */
export const standingUnderWay = (
  { clientMessageId, taskId, recipientStatus }: StandingChange,
  shown: Task | undefined,
): ChangeUnderWay => ({
  clientMessageId,
  taskId,
  fields: { markedAs: recipientStatus, ...(shown && { taskStatus: shown.taskStatus }) },
});

/** The tasks as the user has left them; those that nobody has changed are the same objects. */
export const withChanges = (tasks: Records<Task>, changes: readonly ChangeUnderWay[]): Records<Task> =>
  changes.reduce((all, { taskId, fields }) => {
    const task = all[taskId];
    return task ? { ...all, [taskId]: { ...task, ...fields } } : all;
  }, tasks);
