import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { type CalendarEvent } from './calendar-event';
import { sanitizeEventTitle } from './event-title';

/** An event as the views of the calendar draw it. */
export interface SchedulerEvent {
  id: string;
  allDay: boolean;
  start: Date;
  /** Of an event that lasts whole days, on its last day. */
  end: Date;
  /** Markup. */
  title: string;
}

export function toSchedulerEvent(event: CalendarEvent): SchedulerEvent {
  const { id, isAllDay, startDate, startTime, endDate, endTime, title } = event;
  return {
    id,
    allDay: isAllDay,
    start: combineDateAndTime(startDate, isAllDay ? '00:00' : startTime),
    end: combineDateAndTime(endDate, isAllDay ? '23:59' : endTime),
    title: sanitizeEventTitle(title),
  };
}
