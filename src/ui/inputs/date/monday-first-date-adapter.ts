import { Injectable } from '@angular/core';
import { browserLocale } from '@kavo/translations/choose-language';
import { addDays, startOfMonth, startOfWeek, type Day } from 'date-fns';

type CalendarFormat = keyof MondayFirstDateAdapter['formats'];

/** How calendars count and write days: in the browser's own language, also where the app has no texts in it. */
@Injectable({ providedIn: 'root' })
export class MondayFirstDateAdapter {
  readonly locale = browserLocale();

  private readonly formats = {
    /** 7/24/2026 */
    dateInput: this.createFormat({ year: 'numeric', month: 'numeric', day: 'numeric' }),
    /** Jul 2026 */
    monthYearLabel: this.createFormat({ year: 'numeric', month: 'short' }),
    /** July 2026 */
    monthYearName: this.createFormat({ year: 'numeric', month: 'long' }),
    /** Friday, July 24, 2026, for screen readers */
    dayName: this.createFormat({ dateStyle: 'full' }),
    /** Friday, July 24, 2026 at 09:30, for them as well */
    momentName: this.createFormat({ dateStyle: 'full', timeStyle: 'short', hourCycle: 'h23' }),
    weekday: this.createFormat({ weekday: 'narrow' }),
    /** Fri */
    weekdayLabel: this.createFormat({ weekday: 'short' }),
    weekdayName: this.createFormat({ weekday: 'long' }),
    /** Friday, July 24 */
    dayLabel: this.createFormat({ weekday: 'long', day: 'numeric', month: 'long' }),
  };

  getFirstDayOfWeek(): Day {
    return 1;
  }

  format(date: Date, format: CalendarFormat): string {
    return this.formats[format].format(asUtc(date));
  }

  /** What both have in common is written once. */
  formatRange(start: Date, end: Date, format: CalendarFormat): string {
    return this.formats[format].formatRange(asUtc(start), asUtc(end));
  }

  getWeek(date: Date): Date[] {
    const first = startOfWeek(date, { weekStartsOn: this.getFirstDayOfWeek() });
    return Array.from({ length: 7 }, (_, day) => addDays(first, day));
  }

  /** Six weeks, so that all months are equally high; the first and the last days may be those of other months. */
  getWeeks(month: Date): Date[][] {
    const first = startOfMonth(month);
    return Array.from({ length: 6 }, (_, week) => this.getWeek(addDays(first, 7 * week)));
  }

  private createFormat(options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
    // Some regions have a calendar of their own, whose months would not be the ones that are shown. Digits are the app's.
    return new Intl.DateTimeFormat(this.locale, {
      ...options,
      timeZone: 'UTC',
      calendar: 'gregory',
      numberingSystem: 'latn',
    });
  }
}

/** The same day and time there: a format keeps the time zone in which it was made, also when the device travels on. */
const asUtc = (date: Date) => new Date(date.getTime() - date.getTimezoneOffset() * 60_000);
