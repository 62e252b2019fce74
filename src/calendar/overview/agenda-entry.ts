import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type DatePeriod, isWithin } from '@kavo/model/calendar/date-period';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { formatHoursMinutes } from '@kavo/platform/time/local-time';
import { addMinutes, endOfDay, startOfDay } from 'date-fns';

/** An appointment as one day has it. */
interface AgendaEntry {
  id: string;
  title: string;
  /** Missing where it lasts all day. */
  times?: DayTimes;
}

/** From "00:00" to "24:00". */
export interface DayTimes {
  start: string;
  end: string;
}

export const dayPeriod = (day: Date): DatePeriod => ({ startDate: startOfDay(day), endDate: endOfDay(day) });

/** The hours that an appointment takes of a day, which may lie in the midst of it. */
export const timesOn = ({ start, end }: SchedulerEvent, { startDate, endDate }: DatePeriod): DayTimes => ({
  start: start < startDate ? '00:00' : formatHoursMinutes(start),
  end: end > endDate ? '24:00' : formatHoursMinutes(end),
});

/** The appointments of a day: those that last all of it, then the others as they begin. */
export function toAgenda(events: readonly SchedulerEvent[], day: Date): AgendaEntry[] {
  const period = dayPeriod(day);
  const { startDate, endDate } = period;
  const lastsAllDay = ({ allDay, start, end }: SchedulerEvent) =>
    allDay || (start <= startDate && addMinutes(end, 1) > endDate);
  return events
    .filter((event) => isWithin(event, period))
    .sort(
      (one, other) =>
        Number(lastsAllDay(other)) - Number(lastsAllDay(one)) ||
        one.start.getTime() - other.start.getTime() ||
        one.end.getTime() - other.end.getTime(),
    )
    .map((event) => ({
      id: event.id,
      title: eventTitleText(event.title),
      times: lastsAllDay(event) ? undefined : timesOn(event, period),
    }));
}
