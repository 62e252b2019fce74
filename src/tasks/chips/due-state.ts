import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { isSameDay } from 'date-fns';

/** What presses is seen from afar; everything else can wait. */
export function dueStateOf(day: Date, time: string | null, now: Date): 'today' | 'late' | undefined {
  if (isSameDay(day, now)) {
    return time && combineDateAndTime(day, time) <= now ? 'late' : 'today';
  }
  return day < now ? 'late' : undefined;
}
