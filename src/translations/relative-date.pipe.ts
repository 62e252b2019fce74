import { inject, Pipe, type PipeTransform } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { today$ } from '@kavo/platform/time/today';
import { isThisYear, isToday, isYesterday } from 'date-fns';
import { type DateFormat, writeDate } from './date-formats';
import { TextService } from './text.service';

/** What to say of today, yesterday, other days of this year, and earlier ones. */
type Style = [today: Part[], yesterday: Part[], thisYear: Part[], earlier: Part[]];
type Part = DateFormat | 'today' | 'yesterday';

const styles = {
  /** Today · Yesterday · 24.07.26 */
  day: [['today'], ['yesterday'], ['day'], ['day']],
  /** Today · Yesterday · July 24. · July 24. 2026 */
  longDay: [['today'], ['yesterday'], ['longDay'], ['longDayAndYear']],
  /** 08:05 · Yesterday · 24.07 · 24.07.26 */
  short: [['time'], ['yesterday'], ['shortDay'], ['day']],
  /** 08:05 · Yesterday, 08:05 · 24. July, 08:05 · 24.07.26, 08:05 */
  moment: [['time'], ['yesterday', 'time'], ['dayMonthAndTime'], ['dayAndTime']],
  /** 24. July, 08:05 · 24.07.26, 08:05 */
  dayAndTime: [['dayMonthAndTime'], ['dayMonthAndTime'], ['dayMonthAndTime'], ['dayAndTime']],
} satisfies Record<string, Style>;

/** `{{ message.createdAt | relativeDate: 'short' }}`: a date as it is said today. */
@Pipe({ name: 'relativeDate', pure: false })
export class RelativeDatePipe implements PipeTransform {
  private readonly texts = inject(TextService);
  /** Whoever shows the text is drawn anew when it changes. */
  private readonly today = toSignal(today$);

  transform(date: Date | string | number, style: keyof typeof styles): string {
    this.today();
    const [today, yesterday, thisYear, earlier]: Style = styles[style];
    const parts = isToday(date)
      ? today
      : isYesterday(date)
        ? yesterday
        : isThisYear(date)
          ? thisYear
          : earlier;
    return parts
      .map((part) =>
        part === 'today' || part === 'yesterday' ? this.texts.get(`DATE.${part}`) : writeDate(date, part),
      )
      .join(', ');
  }
}
