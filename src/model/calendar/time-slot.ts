import { type CalendarTimeSlotDTO } from '@kavo/core-api/calendars/calendars.dto';
import { combineDateAndTime, formatHoursMinutes } from '@kavo/platform/time/local-time';
import { readDate } from '../read-field';
import { type CalendarTimeRange } from './calendar-event';

const MINUTE = 60_000;

export function fromTimeSlotDto(slot: CalendarTimeSlotDTO): CalendarTimeRange {
  const start = readDate(slot.start);
  const end = readDate(slot.end);
  if (!slot.all_day) {
    const times = { startTime: formatHoursMinutes(start), endTime: formatHoursMinutes(end) };
    return { isAllDay: false, startDate: start, endDate: end, ...times, timeSlot: slot };
  }
  const dayOf = dayReader(slot.time_zone);
  // An end at midnight belongs to the day before it, unless nothing lies between.
  const lastMinute = new Date(Math.max(end.getTime() - MINUTE, start.getTime()));
  // Those of the slot are nobody's choice: these are suggested to whoever no longer wants the whole day.
  const times = { startTime: '09:00', endTime: '10:00' };
  return { isAllDay: true, startDate: dayOf(start), endDate: dayOf(lastMinute), ...times, timeSlot: slot };
}

export function toTimeSlotDto(range: CalendarTimeRange): CalendarTimeSlotDTO {
  const { isAllDay, startDate, startTime, endDate, endTime } = range;
  const start = combineDateAndTime(startDate, isAllDay ? '01:00' : startTime);
  const end = combineDateAndTime(endDate, isAllDay ? '02:00' : endTime);
  return {
    all_day: isAllDay,
    // Where the clocks go forward at one, both are the same moment on that day.
    end: (isAllDay && end <= start ? new Date(start.getTime() + 60 * MINUTE) : end).toISOString(),
    start: start.toISOString(),
    time_zone: Intl.DateTimeFormat().resolvedOptions().timeZone,
  };
}

/** To be called before a range is kept. */
export const withTimeSlot = <T extends CalendarTimeRange>(range: T): T => ({
  ...range,
  timeSlot: toTimeSlotDto(range),
});

/** What was kept, on the calendar and the clock of where the device is now. */
export function readHere<T extends CalendarTimeRange>(kept: T): T {
  if (!kept.timeSlot) {
    return kept;
  }
  const { startTime, endTime } = kept;
  const range = fromTimeSlotDto(kept.timeSlot);
  // Those of whole days mean nothing: what was chosen before waits for the switch to be turned back.
  return { ...kept, ...range, ...(range.isAllDay && { startTime, endTime }) };
}

/** Tells on which day of the calendar a moment falls in a time zone, as the midnight that begins it here. */
function dayReader(timeZone: string): (moment: Date) => Date {
  const format = dayFormat(timeZone);
  return (moment) => {
    const [month = 1, day, year = 0] = format.format(moment).split('/').map(Number);
    return new Date(year, month - 1, day);
  };
}

function dayFormat(timeZone: string): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('en-US', { timeZone });
  } catch {
    // A zone that was renamed since this browser's release: the days of this device come closest.
    return new Intl.DateTimeFormat('en-US');
  }
}
