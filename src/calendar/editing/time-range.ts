import { type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import { combineDateAndTime, formatHoursMinutes, formatNextFullHour } from '@kavo/platform/time/local-time';
import {
  addDays,
  differenceInCalendarDays,
  differenceInMinutes,
  max,
  startOfDay,
  startOfTomorrow,
  subMinutes,
} from 'date-fns';

/** The next full hour, which may lie in tomorrow, or the same time on a later day. */
export function suggestTimeRange(day = new Date()): CalendarTimeRange {
  const next = nextFullHour(new Date());
  // An hour that ends on the next day would drag that day along with each change.
  const soon = next.getHours() === 23 ? nextFullHour(next) : next;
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

/** What lasts a day at most moves as a whole, until somebody has chosen its last day. */
export function withStartDate(
  range: CalendarTimeRange,
  startDate: Date,
  isEndDateChosen = false,
): CalendarTimeRange {
  const nights = nightsOf(range);
  const isShort = nights === 0 || (nights === 1 && !range.isAllDay && range.endTime <= range.startTime);
  const endDate = isShort && !isEndDateChosen ? addDays(startDate, nights) : max([range.endDate, startDate]);
  return { ...range, startDate, endDate };
}

/**
 * An end that would not come after it moves on to the next full hour. What lies on one day is moved to an earlier hour as a
 * whole, until somebody has chosen when it ends.
 */
export function withStartTime(
  range: CalendarTimeRange,
  startTime: string,
  isEndTimeChosen = false,
): CalendarTimeRange {
  const changed = { ...range, startTime };
  const start = combineDateAndTime(range.startDate, startTime);
  if (!endsAfterStart(changed)) {
    return { ...changed, endTime: formatNextFullHour(start) };
  }
  const earlier = differenceInMinutes(combineDateAndTime(range.startDate, range.startTime), start);
  const isOnOneDay = nightsOf(range) === 0 || endsAtMidnight(range);
  if (earlier <= 0 || !isOnOneDay || isEndTimeChosen) {
    return changed;
  }
  const end = subMinutes(combineDateAndTime(range.endDate, range.endTime), earlier);
  return { ...changed, endDate: end, endTime: formatHoursMinutes(end) };
}

/** Whoever chooses 6:00 as the end and then 22:00 as the start is shown 23:00, until they choose the next day. */
export function withEndDate(
  range: CalendarTimeRange,
  endDate: Date,
  chosenEndTime = range.endTime,
): CalendarTimeRange {
  const meant = { ...range, endDate, endTime: chosenEndTime };
  return endsAfterStart(meant) ? meant : { ...range, endDate };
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
