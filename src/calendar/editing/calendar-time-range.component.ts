import {
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  type OnInit,
  output,
} from '@angular/core';
import { type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { TimePickerComponent } from '@kavo/ui/inputs/date/time-picker.component';
import { ToggleComponent } from '@kavo/ui/inputs/toggle.component';
import { addYears } from 'date-fns';
import {
  endsAfterStart,
  suggestTimeRange,
  withAllDay,
  withEndTime,
  withStartDate,
  withStartTime,
} from './time-range';

/** When an appointment takes place. */
@Component({
  selector: 'kavo-calendar-time-range',
  imports: [DatePickerComponent, TimePickerComponent, ToggleComponent, TranslatePipe],
  template: `
    <kavo-toggle
      icon="schedule"
      label="CALENDAR.allday"
      [value]="range().isAllDay"
      (toggledValue)="set(withAllDay(range(), $event))"
    />
    <div class="moment">
      <kavo-date-picker
        label="FORM.startdate.label"
        [date]="range().startDate"
        [maxDate]="maxDate"
        (dateChange)="set(withStartDate(range(), $event))"
      />
      @if (!range().isAllDay) {
        <kavo-time-picker
          label="FORM.starttime.label"
          [time]="range().startTime"
          (timeChange)="set(withStartTime(range(), $event, initial))"
          (timeReseted)="change({ startTime: initial.startTime })"
        />
      }
    </div>
    <div class="moment">
      <kavo-date-picker
        label="FORM.enddate.label"
        [date]="range().endDate"
        [minDate]="range().startDate"
        [maxDate]="maxDate"
        [valid]="isValid()"
        (dateChange)="change({ endDate: $event })"
      />
      @if (!range().isAllDay) {
        <kavo-time-picker
          label="FORM.endtime.label"
          [time]="range().endTime"
          [valid]="isValid()"
          (timeChange)="set(withEndTime(range(), $event))"
          (timeReseted)="set(withEndTime(range(), initial.endTime))"
        />
      }
    </div>
    @if (!isValid()) {
      <p role="alert">{{ 'CALENDAR.error.timeRange' | translate }}</p>
    }
  `,
  styles: `
    :host {
      container-type: inline-size;
      display: block;
      padding-bottom: 16px;
    }

    .moment {
      display: grid;
      grid-template-columns: minmax(0, 3fr) minmax(0, 2fr);
      gap: 20px 12px;
      padding-top: 12px;

      + .moment {
        padding-top: 20px;
      }
    }

    /* A small screen or larger text puts the time below its day. */
    @container (width < 18.5rem) {
      .moment {
        grid-template-columns: minmax(0, 1fr);
      }
    }

    p {
      padding: 4px 16px 0;
      color: var(--warn);
      font: var(--font-caption);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarTimeRangeComponent implements OnInit {
  readonly data = input(suggestTimeRange());
  readonly timeRangeChanged = output<CalendarTimeRange>();

  protected readonly range = linkedSignal(this.data);
  protected readonly isValid = computed(() => endsAfterStart(this.range()));
  protected readonly maxDate = addYears(new Date(), 10);
  /** What a reset brings back. */
  protected initial = this.range();

  protected readonly withAllDay = withAllDay;
  protected readonly withEndTime = withEndTime;
  protected readonly withStartDate = withStartDate;
  protected readonly withStartTime = withStartTime;

  ngOnInit(): void {
    this.initial = this.range();
  }

  protected change(fields: Partial<CalendarTimeRange>): void {
    this.set({ ...this.range(), ...fields });
  }

  protected set(range: CalendarTimeRange): void {
    this.range.set(range);
    this.timeRangeChanged.emit(range);
  }
}
