import { addHours, subHours, toDate } from 'date-fns';

const DAY = 24 * 60 * 60 * 1000;

/*
 * An absence begins and ends with a day of the place where it was written, and everybody is told that day, wherever they are.
 * Early in its afternoon the same day is written in universal time, from Hawaii to New Zealand.
 */

export const firstDayOf = (start: Date | string): Date => universalDay(addHours(start, 13));

/** Exactly at midnight ends none that was written with a time: it is the day itself. */
export const lastDayOf = (end: Date | string): Date =>
  universalDay(Number(toDate(end)) % DAY === 0 ? toDate(end) : subHours(end, 10));

const universalDay = (moment: Date) =>
  new Date(moment.getUTCFullYear(), moment.getUTCMonth(), moment.getUTCDate());
