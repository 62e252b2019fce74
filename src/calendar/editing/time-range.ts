import { type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import { combineDateAndTime, formatHoursMinutes, formatNextFullHour } from '@kavo/platform/time/local-time';
import { isToday, startOfDay } from 'date-fns';

/** The next full hour, which for today may lie in tomorrow, or the same time on another day. */
export function suggestTimeRange(day = new Date()): CalendarTimeRange {
  const soon = nextFullHour(new Date());
  const start = isToday(day) ? soon : combineDateAndTime(day, formatHoursMinutes(soon));
  const end = nextFullHour(start);
  return {
    isAllDay: false,
    startDate: start,
    startTime: formatHoursMinutes(start),
    endDate: end,
    endTime: formatHoursMinutes(end),
  };
}

export function endsAfterStart(range: CalendarTimeRange): boolean {
  const { isAllDay, startDate, startTime, endDate, endTime } = range;
  return isAllDay
    ? startOfDay(endDate) >= startOfDay(startDate)
    : !!startTime &&
        !!endTime &&
        combineDateAndTime(endDate, endTime) > combineDateAndTime(startDate, startTime);
}

/** The last day is never left behind. */
export function withStartDate(range: CalendarTimeRange, startDate: Date): CalendarTimeRange {
  const endDate = startOfDay(range.endDate) < startOfDay(startDate) ? startDate : range.endDate;
  return { ...range, startDate, endDate };
}

/** An end that would not come after it moves on to the next full hour. */
export function withStartTime(range: CalendarTimeRange, startTime: string): CalendarTimeRange {
  const changed = { ...range, startTime };
  return endsAfterStart(changed)
    ? changed
    : { ...changed, endTime: formatNextFullHour(combineDateAndTime(range.startDate, startTime)) };
}

const nextFullHour = (date: Date) => combineDateAndTime(date, formatNextFullHour(date));
