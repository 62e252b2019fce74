import { type Task } from '@kavo/model/tasks/task';
import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { isSameDay } from 'date-fns';

/** What presses is seen from afar; everything else can wait. */
export function dueStateOf(
  { dueDate, dueTime }: Pick<Task, 'dueDate' | 'dueTime'>,
  now: Date,
): 'today' | 'late' | undefined {
  if (dueDate && isSameDay(dueDate, now)) {
    return dueTime && combineDateAndTime(dueDate, dueTime) <= now ? 'late' : 'today';
  }
  return dueDate && dueDate < now ? 'late' : undefined;
}
