import { Pipe, type PipeTransform } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { today$ } from '@kavo/platform/time/today';
import { writeDate } from '@kavo/translations/date-formats';
import { type Text, type TranslatedText } from '@kavo/translations/text-key';
import { isToday, isYesterday } from 'date-fns';

/** The day of a search result, to be translated. */
@Pipe({ name: 'searchPreviewDate', pure: false })
export class SearchPreviewDatePipe implements PipeTransform {
  /** Whoever shows the text is drawn anew when it changes. */
  private readonly today = toSignal(today$);

  transform(date: Date): Text {
    this.today();
    if (isToday(date)) {
      return 'DATE.today';
    }
    return isYesterday(date) ? 'DATE.yesterday' : (writeDate(date, 'day') as TranslatedText);
  }
}
