import { type CalendarEvent } from './calendar-event';
import { momentsOf } from './date-period';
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
  const { id, isAllDay, title } = event;
  return { id, allDay: isAllDay, ...momentsOf(event), title: sanitizeEventTitle(title) };
}
