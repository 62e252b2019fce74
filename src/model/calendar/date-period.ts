import { addMonths, endOfMonth, startOfMonth, subMonths } from 'date-fns';
import { combineDateAndTime } from '@kavo/platform/time/local-time';
import { type CalendarTimeRange } from './calendar-event';

/** From the beginning of the first day to the end of the last one. */
export interface DatePeriod {
  startDate: Date;
  endDate: Date;
}

/** The days around a date whose events are loaded together. */
export function getDatePeriod(date: Date): DatePeriod {
  return { startDate: startOfMonth(subMonths(date, 2)), endDate: endOfMonth(addMonths(date, 2)) };
}

/** Whether a period covers the month of a date with the days that are drawn before and after it. */
export function isViewInRange(date: Date, { startDate, endDate }: DatePeriod): boolean {
  return startDate < startOfMonth(date) && endOfMonth(date) < endDate;
}

/** When an event begins and ends on this device, to the minute; one of whole days ends with the last minute of its last day. */
export function momentsOf({ isAllDay, startDate, startTime, endDate, endTime }: CalendarTimeRange) {
  return {
    start: combineDateAndTime(startDate, isAllDay ? '00:00' : startTime),
    end: combineDateAndTime(endDate, isAllDay ? '23:59' : endTime),
  };
}

/** An end at midnight belongs to the day before it. */
export function isWithin({ start, end }: { start: Date; end: Date }, period: DatePeriod): boolean {
  return start <= period.endDate && (end > period.startDate || start >= period.startDate);
}
