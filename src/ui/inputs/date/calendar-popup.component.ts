import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { clamp, isSameDay, isSameMonth, isWithinInterval, startOfDay, type Interval } from 'date-fns';
import { dayByKey } from './day-by-key';
import { DatepickerHeaderComponent } from './datepicker-header.component';
import { MondayFirstDateAdapter } from './monday-first-date-adapter';

/** One month, of which a day is picked. */
@Component({
  selector: 'kavo-calendar-popup',
  imports: [DatepickerHeaderComponent],
  template: `
    <kavo-datepicker-header
      [activeDate]="activeDate()"
      [range]="range()"
      (activeDateChange)="activate($event)"
    />
    <table role="grid">
      <thead>
        <tr>
          @for (day of weeks()[0]; track day.getDay()) {
            <th scope="col">
              <span aria-hidden="true">{{ adapter.format(day, 'weekday') }}</span>
              <span class="sr">{{ adapter.format(day, 'weekdayName') }}</span>
            </th>
          }
        </tr>
      </thead>
      <tbody>
        @for (week of weeks(); track $index) {
          <tr>
            @for (day of week; track day.getTime()) {
              <td>
                @if (isSameMonth(day, activeDate())) {
                  <button
                    type="button"
                    class="num"
                    [attr.aria-label]="adapter.format(day, 'dayName')"
                    [attr.aria-current]="isSameDay(day, today) ? 'date' : null"
                    [attr.aria-pressed]="isSelected(day)"
                    [attr.cdkFocusInitial]="isSameDay(day, activeDate()) ? '' : null"
                    [tabIndex]="isSameDay(day, activeDate()) ? 0 : -1"
                    [disabled]="!isWithinInterval(day, range())"
                    (click)="picked.emit(day)"
                    (keydown)="moveByKey($event)"
                  >
                    {{ day.getDate() }}
                  </button>
                }
              </td>
            }
          </tr>
        }
      </tbody>
    </table>
  `,
  styleUrl: './calendar-popup.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarPopupComponent {
  readonly selected = input<Date | null>();
  /** From the start of the first day that can be picked to the end of the last. */
  readonly range = input.required<Interval<Date, Date>>();
  readonly picked = output<Date>();

  protected readonly adapter = inject(MondayFirstDateAdapter);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  protected readonly today = new Date();
  /** The day that the keys have reached; its month is shown. */
  protected readonly activeDate = linkedSignal(() => this.toPickable(this.selected() ?? this.today));
  protected readonly weeks = computed(() => this.adapter.getWeeks(this.activeDate()));

  protected readonly isSameDay = isSameDay;
  protected readonly isSameMonth = isSameMonth;
  protected readonly isWithinInterval = isWithinInterval;

  protected isSelected(day: Date): boolean {
    const selected = this.selected();
    return !!selected && isSameDay(day, selected);
  }

  protected activate(date: Date): void {
    this.activeDate.set(this.toPickable(date));
  }

  protected moveByKey(event: KeyboardEvent): void {
    const date = dayByKey(event, this.activeDate(), this.adapter.getFirstDayOfWeek());
    if (date) {
      event.preventDefault();
      this.activate(date);
      afterNextRender(() => this.element.querySelector<HTMLElement>('td [tabindex="0"]')?.focus(), {
        injector: this.injector,
      });
    }
  }

  private toPickable(date: Date): Date {
    return startOfDay(clamp(date, this.range()));
  }
}
