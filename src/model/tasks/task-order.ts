import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { parseDueDate } from './due-date';
import { type Task, type TaskStatus } from './task';

type DueTask = Task & { dueDate: string };

export function sortMyNewTasks(tasks: readonly Task[]): Task[] {
  return myTasks(tasks, 'new').sort(newestFirst);
}

/** Tasks with a due date come first, the most urgent one at the top. */
export function sortMyOpenTasks(tasks: readonly Task[]): Task[] {
  const open = myTasks(tasks, 'open');
  return [
    ...byDueMoment(open.filter((task): task is DueTask => !!task.dueDate)),
    ...open.filter(({ dueDate }) => !dueDate).sort(newestFirst),
  ];
}

export function sortMyFinishedTasks(tasks: readonly Task[]): Task[] {
  return myTasks(tasks, 'finished').sort((a, b) => timeOf(b.finishedAt) - timeOf(a.finishedAt));
}

export function sortDistributedTasks(tasks: readonly Task[]): Task[] {
  return tasks.filter(({ distributed }) => distributed).sort(newestFirst);
}

const myTasks = (tasks: readonly Task[], status: TaskStatus) =>
  tasks.filter(({ distributed, taskStatus }) => !distributed && taskStatus === status);

const newestFirst = (a: Task, b: Task) => timeOf(b.createdAt) - timeOf(a.createdAt);

/** Of the tasks of one day, those with a time are in order among themselves; the others keep their places. */
function byDueMoment(tasks: readonly DueTask[]): DueTask[] {
  const byDay = [...tasks].sort((a, b) => Date.parse(a.dueDate) - Date.parse(b.dueDate));
  const timed = byDay.filter(({ dueTime }) => dueTime).sort((a, b) => dueMoment(a) - dueMoment(b));
  return byDay.map((task) => (task.dueTime && timed.shift()) || task);
}

const dueMoment = ({ dueDate, dueTime }: DueTask) => {
  const day = parseDueDate(dueDate);
  return timeOf(day && combineDateAndTime(day, dueTime ?? ''));
};

const timeOf = (date: Date | null | undefined) => date?.getTime() ?? 0;
