import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { AbsentUntilComponent } from '@kavo/ui/inputs/date/absent-until.component';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { TimePickerComponent } from '@kavo/ui/inputs/date/time-picker.component';
import { addDays } from 'date-fns';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-pickers-examples',
  imports: [AbsentUntilComponent, DatePickerComponent, ExampleComponent, TimePickerComponent],
  template: `
    <kavo-example name="Date and time">
      <div class="line">
        <kavo-date-picker />
        <kavo-time-picker [time]="time()" (timeChange)="time.set($event)" (timeReseted)="time.set('')" />
      </div>
    </kavo-example>
    <kavo-example name="Within bounds">
      <div class="line">
        <kavo-date-picker
          label="FORM.enddate.label"
          error="The selected date is not valid"
          [date]="yesterday"
          [minDate]="today"
          [maxDate]="inFiveWeeks"
        />
        <kavo-time-picker label="FORM.endtime.label" time="09:30" [valid]="false" />
      </div>
    </kavo-example>
    <kavo-example name="Disabled">
      <div class="line">
        <kavo-date-picker label="FORM.startdate.label" [disabled]="true" />
        <kavo-time-picker label="FORM.starttime.label" [disabled]="true" />
      </div>
    </kavo-example>
    <kavo-example name="Filled">
      <div class="line">
        <kavo-time-picker label="ADMIN_DASHBOARD.CONFIGURATION.fromTime" appearance="fill" time="20:00" />
        <kavo-time-picker label="ADMIN_DASHBOARD.CONFIGURATION.untilTime" appearance="fill" time="06:00" />
      </div>
    </kavo-example>
    <kavo-example name="Absence"><kavo-absent-until [endDateTime]="today" /></kavo-example>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      gap: 20px 12px;

      > * {
        flex: 1 0 160px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickersExamples {
  protected readonly time = signal('');
  protected readonly today = new Date();
  protected readonly yesterday = addDays(this.today, -1);
  protected readonly inFiveWeeks = addDays(this.today, 35);
}
