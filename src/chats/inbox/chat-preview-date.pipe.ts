import { Pipe, type PipeTransform } from '@angular/core';
import { writeDate } from '@kavo/translations/date-formats';
import { type Text, type TranslatedText } from '@kavo/translations/text-key';
import { isThisYear, isToday, isYesterday } from 'date-fns';

/** When something was written last, as short as it can be said; to be translated. */
@Pipe({ name: 'chatPreviewDate' })
export class ChatPreviewDatePipe implements PipeTransform {
  transform(date: string): Text {
    if (isYesterday(date)) {
      return 'DATE.yesterday';
    }
    const format = isToday(date) ? 'time' : isThisYear(date) ? 'shortDay' : 'day';
    return writeDate(date, format) as TranslatedText;
  }
}
