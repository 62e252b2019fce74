const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const twoDigits = (value: number) => String(value).padStart(2, '0');

export function hoursFromNow(hours = 1): Date {
  return new Date(Date.now() + hours * HOUR);
}

export function formatHoursMinutes(date: Date): string {
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

/** The last hour of a day ends at "24:00", which `combineDateAndTime` reads as the next day's midnight. */
export function formatNextFullHour(date: Date): string {
  return `${twoDigits(date.getHours() + 1)}:00`;
}

/** A day with a time of the form "9:30". */
export function combineDateAndTime(date: Date, time: string): Date {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  if (date.getHours() === hours && date.getMinutes() === minutes) {
    // When clocks are set back, an hour comes twice: the date knows which of them is meant.
    return new Date(Math.floor(date.getTime() / MINUTE) * MINUTE);
  }
  const combined = new Date(date);
  combined.setHours(hours, minutes, 0, 0);
  return combined;
}
