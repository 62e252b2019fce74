import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';

/** The last day of an absence: "On leave until including Jul 24, 2026". */
@Component({
  selector: 'kavo-absent-until',
  imports: [TranslatePipe, WriteDatePipe],
  template: `{{ 'kavoWeb.profile.absenceNoteAbsentUntil' | translate }}
    <span>{{ endDateTime() || null | writeDate: 'medium' }}</span>`,
  styles: `
    span {
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AbsentUntilComponent {
  readonly endDateTime = input<Date | string | null>();
}
