/*
 * Gives the word for today or yesterday, or else the day written out, with the year only where it
 * isn't the current one.
 */
import { formatDate } from '@angular/common';
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { today$ } from '@kavo/platform/time/today';
import { chooseLanguage } from './choose-language';
import { TextService } from './text.service';

/** What stands between the messages of two days. */
@Pipe({ name: 'separatorDate', pure: false })
export class SeparatorDatePipe implements PipeTransform {
  private readonly texts = inject(TextService);
  /** Whoever shows the text is drawn anew when it changes. */
  private readonly today = toSignal(today$);

  transform(date: Date): string {
    this.today();
    const now = new Date();
    // A day of 0 rolls back into the month before: on 1 March, one day ago is the last of
    // February.
    const daysAgo = (days: number) =>
      new Date(now.getFullYear(), now.getMonth(), now.getDate() - days).toDateString();
    if (date.toDateString() === daysAgo(0)) {
      return this.texts.get('DATE.today');
    }
    if (date.toDateString() === daysAgo(1)) {
      return this.texts.get('DATE.yesterday');
    }
    const language = chooseLanguage();
    // In English "March 5.", in German "5. März".
    const day = language === 'en' ? 'MMMM d.' : 'd. MMMM';
    return formatDate(date, date.getFullYear() === now.getFullYear() ? day : `${day} yyyy`, language);
  }
}
