import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { today$ } from '@kavo/platform/time/today';
import { writeDate } from '@kavo/translations/date-formats';
import { TextService } from '@kavo/translations/text.service';
import { isThisYear, isToday, isYesterday } from 'date-fns';

/** A moment, as short as it is clear. */
@Component({
  selector: 'kavo-date',
  template: `{{ text() }}`,
  host: { class: 'num' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateComponent {
  readonly timestamp = input.required<Date>();
  readonly considerTodayAndYesterday = input(false, { transform: booleanAttribute });

  private readonly texts = inject(TextService);
  private readonly today = toSignal(today$);

  protected readonly text = computed(() => {
    this.today();
    const date = this.timestamp();
    if (this.considerTodayAndYesterday() && isToday(date)) {
      return writeDate(date, 'time');
    }
    if (this.considerTodayAndYesterday() && isYesterday(date)) {
      return `${this.texts.get('YESTERDAY')}, ${writeDate(date, 'time')}`;
    }
    return writeDate(date, isThisYear(date) ? 'dayMonthAndTime' : 'dayAndTime');
  });
}
