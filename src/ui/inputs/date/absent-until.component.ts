import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { lastDayOf } from '@kavo/model/users/absence-days';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';

/** The last day of an absence: "On leave until including Jul 24, 2026". */
@Component({
  selector: 'kavo-absent-until',
  imports: [TranslatePipe, WriteDatePipe],
  template: `{{ 'kavoWeb.profile.absenceNoteAbsentUntil' | translate }}
    <span>{{ lastDay() | writeDate: 'medium' }}</span>`,
  styles: `
    span {
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AbsentUntilComponent {
  readonly endDateTime = input<Date | string | null>();

  protected readonly lastDay = computed(() => {
    const end = this.endDateTime();
    return end ? lastDayOf(end) : null;
  });
}
