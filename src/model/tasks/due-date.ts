import { parseDate, readText } from '../read-field';

const MINUTE = 60_000;

/*
 * A due date is a day on the calendar, not a moment in the world: it must not move for a reader in another
 * time zone. So it travels as the date and time on the clock, and the zone that follows them means nothing.
 */

export function toDueDateText(dueDate: Date): string {
  return new Date(dueDate.getTime() - dueDate.getTimezoneOffset() * MINUTE).toISOString();
}

/** As the server sends it, which may leave out the time or the zone. */
export function readDueDate(text: string | null | undefined): string | null {
  const dueDate = parseDueDate(text);
  return dueDate && toDueDateText(dueDate);
}

export function parseDueDate(text: string | null | undefined): Date | null {
  const [date, time = '00:00'] = readText(text)
    .replace(/(?:Z|\+00:00)$/, '')
    .split('T');
  return parseDate(`${date}T${time}`) ?? null;
}
