import { Pipe, type PipeTransform } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { today$ } from '@kavo/platform/time/today';
import { writeDate } from '@kavo/translations/date-formats';
import { type Text, type TranslatedText } from '@kavo/translations/text-key';
import { isThisYear, isToday, isYesterday } from 'date-fns';

/** When something was written last, as short as it can be said; to be translated. */
@Pipe({ name: 'chatPreviewDate', pure: false })
export class ChatPreviewDatePipe implements PipeTransform {
  /** Whoever shows the text is drawn anew when it changes. */
  private readonly today = toSignal(today$);

  transform(date: string): Text {
    this.today();
    if (isYesterday(date)) {
      return 'DATE.yesterday';
    }
    const format = isToday(date) ? 'time' : isThisYear(date) ? 'shortDay' : 'day';
    return writeDate(date, format) as TranslatedText;
  }
}
