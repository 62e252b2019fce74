import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { isToday, startOfToday } from 'date-fns';

/** When a task is to be done: on a day, or at a time of it. */
export interface DueDateSelection {
  date?: Date | null;
  /** In the form "09:30"; nothing for any time. */
  time?: string | null;
}

/** Nobody can do it in time any more. */
export function isPast({ date, time }: DueDateSelection): boolean {
  return !!date && (time ? combineDateAndTime(date, time) <= new Date() : date < startOfToday());
}

/** What was planned on an earlier day may still be handed out. */
export function hasPassedToday(due: DueDateSelection): boolean {
  return !!due.date && isToday(due.date) && isPast(due);
}
