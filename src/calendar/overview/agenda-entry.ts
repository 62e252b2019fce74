import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type DatePeriod, isWithin } from '@kavo/model/calendar/date-period';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { formatHoursMinutes } from '@kavo/platform/time/local-time';
import { addMinutes, endOfDay, startOfDay } from 'date-fns';

/** An appointment as one day has it. */
export interface AgendaEntry {
  id: string;
  title: string;
  /** Missing where it lasts all day. */
  times?: { start: string; end: string };
}

export const dayPeriod = (day: Date): DatePeriod => ({ startDate: startOfDay(day), endDate: endOfDay(day) });

/** The appointments of a day: those that last all of it, then the others as they begin. */
export function toAgenda(events: readonly SchedulerEvent[], day: Date): AgendaEntry[] {
  const { startDate, endDate } = dayPeriod(day);
  const lastsAllDay = ({ allDay, start, end }: SchedulerEvent) =>
    allDay || (start <= startDate && addMinutes(end, 1) > endDate);
  return events
    .filter((event) => isWithin(event, { startDate, endDate }))
    .sort(
      (one, other) =>
        Number(lastsAllDay(other)) - Number(lastsAllDay(one)) ||
        one.start.getTime() - other.start.getTime() ||
        one.end.getTime() - other.end.getTime(),
    )
    .map((event) => ({
      id: event.id,
      title: eventTitleText(event.title),
      times: lastsAllDay(event)
        ? undefined
        : {
            // What began on an earlier day goes on from midnight.
            start: formatHoursMinutes(event.start < startDate ? startDate : event.start),
            end: formatHoursMinutes(event.end),
          },
    }));
}
