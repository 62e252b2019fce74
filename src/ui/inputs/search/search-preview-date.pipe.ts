import { Pipe, type PipeTransform } from '@angular/core';
import { writeDate } from '@kavo/translations/date-formats';
import { type Text, type TranslatedText } from '@kavo/translations/text-key';
import { isToday, isYesterday } from 'date-fns';

/** The day of a search result, to be translated. */
@Pipe({ name: 'searchPreviewDate' })
export class SearchPreviewDatePipe implements PipeTransform {
  transform(date: Date): Text {
    if (isToday(date)) {
      return 'DATE.today';
    }
    return isYesterday(date) ? 'DATE.yesterday' : (writeDate(date, 'day') as TranslatedText);
  }
}
