/** Days are dates at 00:00 UTC, where no change of the clocks shifts them. */

const FIRST = Date.parse('0001-01-01');
const LAST = Date.parse('9999-12-31');

/** What exceeds a month or a year runs on into the next; the calendar ends with the years of four digits. */
export function dayOf(year: number, month: number, date: number): Date {
  const day = new Date(0);
  day.setUTCFullYear(year, month, date);
  return new Date(Math.min(Math.max(+day, FIRST), LAST));
}

export const isoTextOf = (day: Date): string => day.toISOString().slice(0, 'yyyy-MM-dd'.length);

/** The day that it is here at that time. */
export const localDay = (time: Date): Date => dayOf(time.getFullYear(), time.getMonth(), time.getDate());

/** The day that it is in UTC at that time. */
export const utcDay = (time: Date): Date => addDays(time, 0);

export const addDays = (day: Date, count: number): Date =>
  dayOf(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate() + count);

/** The same day of another month, or the last one of a month that is too short. */
export function addMonths(day: Date, count: number): Date {
  const last = endOfMonth(day, count).getUTCDate();
  return dayOf(day.getUTCFullYear(), day.getUTCMonth() + count, Math.min(day.getUTCDate(), last));
}

export const startOfMonth = (day: Date): Date => dayOf(day.getUTCFullYear(), day.getUTCMonth(), 1);

export const endOfMonth = (day: Date, later = 0): Date =>
  dayOf(day.getUTCFullYear(), day.getUTCMonth() + later + 1, 0);

/** The month's weeks from Sunday to Saturday, filled with days of the months around it. */
export function weeksOf(month: Date): Date[][] {
  const before = startOfMonth(month).getUTCDay();
  const count = Math.ceil((before + endOfMonth(month).getUTCDate()) / 7);
  return Array.from({ length: count }, (_week, week) =>
    Array.from({ length: 7 }, (_day, day) => addDays(startOfMonth(month), week * 7 + day - before)),
  );
}
