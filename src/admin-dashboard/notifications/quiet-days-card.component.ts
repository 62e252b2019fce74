import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type WeekdayDTO } from '@kavo/core-api/settings/settings.dto';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CardComponent } from '../frame/card.component';
import { MultiSelectComponent, type SelectItem } from './multi-select.component';

const WEEKDAY_OPTIONS: readonly SelectItem<WeekdayDTO>[] = [
  { value: 'MONDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.monday' },
  { value: 'TUESDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.tuesday' },
  { value: 'WEDNESDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.wednesday' },
  { value: 'THURSDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.thursday' },
  { value: 'FRIDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.friday' },
  { value: 'SATURDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.saturday' },
  { value: 'SUNDAY', text: 'ADMIN_DASHBOARD.CONFIGURATION.sunday' },
];

/** The days of the week on which nobody is notified. */
@Component({
  selector: 'kavo-configuration-quiet-days',
  imports: [CardComponent, MultiSelectComponent, TranslatePipe],
  template: `
    <kavo-card icon="calendar_month" title="ADMIN_DASHBOARD.CONFIGURATION.quiteDays" headingId="quiet-days">
      <input
        #toggle
        kavoCardOption
        type="checkbox"
        role="switch"
        class="switch"
        aria-labelledby="quiet-days"
        aria-describedby="quiet-days-description"
        [checked]="enabled()"
        (change)="enableChanged.emit(toggle.checked)"
      />
      <kavo-multi-select
        label="ADMIN_DASHBOARD.CONFIGURATION.days"
        [items]="daysOfTheWeek"
        [selectedItems]="selectedWeekdays()"
        [disabled]="!enabled()"
        (selectionChanged)="weekdaysChanged.emit($event)"
      />
      <p id="quiet-days-description" [class.off]="!enabled()">
        {{ 'ADMIN_DASHBOARD.CONFIGURATION.quietDaysDescription' | translate }}
      </p>
    </kavo-card>
  `,
  styleUrl: './quiet-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuietDaysCardComponent {
  readonly enabled = input.required<boolean>();
  readonly selectedWeekdays = input.required<readonly WeekdayDTO[]>();
  readonly enableChanged = output<boolean>();
  readonly weekdaysChanged = output<WeekdayDTO[]>();

  protected readonly daysOfTheWeek = WEEKDAY_OPTIONS;
}
