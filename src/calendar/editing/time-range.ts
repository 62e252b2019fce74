import { type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import { combineDateAndTime, formatHoursMinutes, formatNextFullHour } from '@kavo/platform/time/local-time';
import { addDays, differenceInCalendarDays, max, startOfDay, startOfTomorrow } from 'date-fns';

/** The next full hour, which may lie in tomorrow, or the same time on a later day. */
export function suggestTimeRange(day = new Date()): CalendarTimeRange {
  const soon = nextFullHour(new Date());
  const start = day < startOfTomorrow() ? soon : combineDateAndTime(day, formatHoursMinutes(soon));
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

/** What lasts a day at most moves as a whole. Otherwise the last day stays, unless it is overtaken. */
export function withStartDate(range: CalendarTimeRange, startDate: Date): CalendarTimeRange {
  const nights = nightsOf(range);
  const isShort = nights === 0 || (nights === 1 && !range.isAllDay && range.endTime <= range.startTime);
  return {
    ...range,
    startDate,
    endDate: isShort ? addDays(startDate, nights) : max([range.endDate, startDate]),
  };
}

/**
 * An end that would not come after it moves on to the next full hour. Of the suggested 23:00 to 0:00, which is `initial`, people
 * may first make 23:00 to 11:00 and then 10:00 to 11:00: they mean one hour, not 25.
 */
export function withStartTime(
  range: CalendarTimeRange,
  startTime: string,
  initial = range,
): CalendarTimeRange {
  const changed = { ...range, startTime };
  if (!endsAfterStart(changed)) {
    return { ...changed, endTime: formatNextFullHour(combineDateAndTime(range.startDate, startTime)) };
  }
  const onOneDay = { ...changed, endDate: range.startDate };
  const wasOneDay = endsAtMidnight(initial) && nightsOf(range) === 1;
  return wasOneDay && endsAfterStart(onOneDay) ? onOneDay : changed;
}

/**
 * People take midnight for the end of the evening: whoever makes 10:00 to 11:00 of the suggested 23:00 to 0:00 does not mean
 * 11:00 on the next day, and whoever has a party of 20:00 end at 0:00 means that night.
 */
export function withEndTime(range: CalendarTimeRange, endTime: string): CalendarTimeRange {
  const changed = { ...range, endTime };
  if (endTime === '00:00') {
    return endsAfterStart(changed) ? changed : { ...changed, endDate: addDays(range.endDate, 1) };
  }
  const onOneDay = { ...changed, endDate: range.startDate };
  return endsAtMidnight(range) && endsAfterStart(onOneDay) ? onOneDay : changed;
}

/** The evening from 23:00 to 0:00 lies on one day, not on two; back from whole days the last one ends at midnight. */
export function withAllDay(range: CalendarTimeRange, isAllDay: boolean): CalendarTimeRange {
  const changed = { ...range, isAllDay };
  const moved = { ...changed, endDate: addDays(range.endDate, isAllDay ? -1 : 1) };
  return range.endTime === '00:00' && endsAfterStart(moved) ? moved : changed;
}

const nightsOf = ({ startDate, endDate }: CalendarTimeRange) => differenceInCalendarDays(endDate, startDate);

/** Of its only day. */
const endsAtMidnight = (range: CalendarTimeRange) => range.endTime === '00:00' && nightsOf(range) === 1;

const nextFullHour = (date: Date) => combineDateAndTime(date, formatNextFullHour(date));
