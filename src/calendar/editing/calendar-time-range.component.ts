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
import { addYears, startOfDay } from 'date-fns';
import {
  endsAfterStart,
  suggestTimeRange,
  withAllDay,
  withEndDate,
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
        (dateChange)="chooseStartDate($event)"
      />
      @if (!range().isAllDay) {
        <kavo-time-picker
          label="FORM.starttime.label"
          [time]="range().startTime"
          (timeChange)="chooseStartTime($event)"
          (timeReseted)="chooseStartTime(initial.startTime)"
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
        (dateChange)="chooseEndDate($event)"
      />
      @if (!range().isAllDay) {
        <kavo-time-picker
          label="FORM.endtime.label"
          [time]="range().endTime"
          [valid]="isValid()"
          (timeChange)="chooseEndTime($event)"
          (timeReseted)="resetEndTime()"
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
  private isEndDateChosen = false;
  private chosenEndTime?: string;
  private lastMove?: Record<'from' | 'to', CalendarTimeRange> & { by: 'date' | 'time' };

  protected readonly withAllDay = withAllDay;

  ngOnInit(): void {
    this.initial = this.range();
  }

  protected chooseStartDate(startDate: Date): void {
    const { endDate } = this.range();
    this.moveStart('date', (from) => withStartDate(from, startDate, this.isEndDateChosen));
    // One that the start has overtaken is nobody's choice any more.
    this.isEndDateChosen &&= startOfDay(startDate) <= endDate;
  }

  protected chooseStartTime(time: string): void {
    this.moveStart('time', (from) => withStartTime(from, time, !!this.chosenEndTime));
  }

  protected chooseEndDate(endDate: Date): void {
    this.isEndDateChosen = true;
    this.set(withEndDate(this.range(), endDate, this.chosenEndTime));
  }

  protected chooseEndTime(time: string): void {
    this.chosenEndTime = time;
    this.set(withEndTime(this.range(), time));
  }

  protected resetEndTime(): void {
    this.chooseEndTime(this.initial.endTime);
    this.chosenEndTime = undefined;
  }

  /** Whoever tries one start after the other gets the end that goes with the last of them. */
  private moveStart(by: 'date' | 'time', move: (from: CalendarTimeRange) => CalendarTimeRange): void {
    const [shown, last] = [this.range(), this.lastMove];
    const from = last?.by === by && last.to === shown ? last.from : shown;
    const to = move(from);
    this.lastMove = { by, from, to };
    this.set(to);
  }

  protected set(range: CalendarTimeRange): void {
    this.range.set(range);
    this.timeRangeChanged.emit(range);
  }
}
