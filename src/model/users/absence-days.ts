import { addHours, subHours } from 'date-fns';

/*
 * An absence begins and ends with a day of the place where it was written, and everybody is told that day, wherever they are.
 * Early in its afternoon the same day is written in universal time, from Hawaii to New Zealand.
 */

export const firstDayOf = (start: Date | string): Date => universalDay(addHours(start, 13));

export const lastDayOf = (end: Date | string): Date => universalDay(subHours(end, 10));

const universalDay = (moment: Date) =>
  new Date(moment.getUTCFullYear(), moment.getUTCMonth(), moment.getUTCDate());
