import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { TimePickerComponent } from '@kavo/ui/inputs/date/time-picker.component';
import { CardComponent } from '../frame/card.component';

/** The hours of every day in which nobody is notified. */
@Component({
  selector: 'kavo-configuration-quiet-hours',
  imports: [CardComponent, TimePickerComponent, TranslatePipe],
  template: `
    <kavo-card
      icon="notifications_paused"
      title="ADMIN_DASHBOARD.CONFIGURATION.quietTime"
      headingId="quiet-hours"
    >
      <input
        #toggle
        kavoCardOption
        type="checkbox"
        role="switch"
        class="switch"
        aria-labelledby="quiet-hours"
        aria-describedby="quiet-hours-description"
        [checked]="enabled()"
        (change)="enableChanged.emit(toggle.checked)"
      />
      <div class="times">
        <kavo-time-picker
          label="ADMIN_DASHBOARD.CONFIGURATION.fromTime"
          [time]="selectedHourFrom()"
          [disabled]="!enabled()"
          (timeChange)="hourFromChanged.emit($event)"
          (timeReseted)="hourFromChanged.emit('22:00')"
        />
        <kavo-time-picker
          label="ADMIN_DASHBOARD.CONFIGURATION.untilTime"
          [time]="selectedHourTo()"
          [disabled]="!enabled()"
          (timeChange)="hourToChanged.emit($event)"
          (timeReseted)="hourToChanged.emit('07:00')"
        />
      </div>
      <p id="quiet-hours-description" [class.off]="!enabled()">
        {{ 'ADMIN_DASHBOARD.CONFIGURATION.quietTimeDescription' | translate }}
      </p>
    </kavo-card>
  `,
  styles: `
    .times {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(8rem, 1fr));
      gap: 20px 12px;
    }
  `,
  styleUrl: './quiet-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuietHoursCardComponent {
  readonly enabled = input.required<boolean>();
  readonly selectedHourFrom = input.required<string>();
  readonly selectedHourTo = input.required<string>();
  readonly enableChanged = output<boolean>();
  readonly hourFromChanged = output<string>();
  readonly hourToChanged = output<string>();
}
