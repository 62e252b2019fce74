import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';

/** A moment, as short as it is clear. */
@Component({
  selector: 'kavo-date',
  imports: [RelativeDatePipe],
  template: `{{ timestamp() | relativeDate: (considerTodayAndYesterday() ? 'moment' : 'dayAndTime') }}`,
  host: { class: 'num' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateComponent {
  readonly timestamp = input.required<Date>();
  readonly considerTodayAndYesterday = input(false, { transform: booleanAttribute });
}
