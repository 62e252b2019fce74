import { Pipe, type PipeTransform } from '@angular/core';
import { writeDate, type DateFormat } from './date-formats';

/**
 * `{{ task.dueDate | writeDate: 'day' }}`; nothing for no date. Not pure: after a trip the same moment has another day and
 * time.
 */
@Pipe({ name: 'writeDate', pure: false })
export class WriteDatePipe implements PipeTransform {
  transform(date: Date | string | number | null | undefined, format: DateFormat): string {
    return date == null ? '' : writeDate(date, format);
  }
}
