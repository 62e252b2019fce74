import { type Records } from '@kavo/model/answers';
import { type RecordEdit } from '@kavo/model/changes';
import { type Task, type TaskUpdateRequest } from '@kavo/model/tasks/task';
import { contentOf, withTaskEdit } from '@kavo/model/tasks/task.requests';
import { type StandingChange, type TaskEdit, type TaskRemoval } from './task-change.actions';

/** What the user has made of a task while the server does not know it yet. */
export interface ChangeUnderWay {
  clientMessageId: string;
  taskId: string;
  /** Lies over the task as the server has it. */
  edit?: RecordEdit<TaskUpdateRequest>;
  standing?: Pick<Partial<Task>, 'markedAs' | 'taskStatus'>;
  isRemoval?: boolean;
}

export const editUnderWay = ({ clientMessageId, taskId, before, changes }: TaskEdit): ChangeUnderWay => ({
  clientMessageId,
  taskId,
  edit: { before, changes },
});

/** The box shows it at once; the task stays in its list until the server has answered. */
export const standingUnderWay = (
  { clientMessageId, taskId, recipientStatus }: StandingChange,
  shown: Task | undefined,
): ChangeUnderWay => ({
  clientMessageId,
  taskId,
  standing: { markedAs: recipientStatus, ...(shown && { taskStatus: shown.taskStatus }) },
});

export const removalUnderWay = ({ clientMessageId, taskId }: TaskRemoval): ChangeUnderWay => ({
  clientMessageId,
  taskId,
  isRemoval: true,
});

/** The tasks as the user has left them; those that nobody has changed are the same objects. */
export const withChanges = (tasks: Records<Task>, changes: readonly ChangeUnderWay[]): Records<Task> =>
  changes.reduce((all, { taskId, edit, standing, isRemoval }) => {
    const task = all[taskId];
    return task
      ? {
          ...all,
          [taskId]: isRemoval
            ? undefined
            : { ...task, ...(edit && contentOf(taskId, withTaskEdit(task, edit))), ...standing },
        }
      : all;
  }, tasks);
