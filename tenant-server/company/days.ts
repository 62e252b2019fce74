/** The moment so many days after today, at a time on this computer's clock. */
export type Days = (days: number, time?: string) => Date;

/** Demo data stays young: it counts its days from the one on which the company starts. */
export function daysFrom(today: Date): Days {
  return (days, time = '08:00') => {
    const [hours, minutes] = time.split(':').map(Number);
    return new Date(today.getFullYear(), today.getMonth(), today.getDate() + days, hours, minutes);
  };
}

/** The day on which a moment falls, like "2024-05-31", on this computer's clock or in a time zone. */
export function dayOf(moment: Date, timeZone?: string): string {
  return new Intl.DateTimeFormat('sv-SE', { timeZone }).format(moment);
}
