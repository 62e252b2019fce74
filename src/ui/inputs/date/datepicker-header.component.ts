import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { addMonths, differenceInCalendarMonths, type Interval } from 'date-fns';
import { IconComponent } from '../../icon/icon.component';
import { MondayFirstDateAdapter } from './monday-first-date-adapter';

/** Leads a calendar from month to month, as far as there are days to pick. */
@Component({
  selector: 'kavo-datepicker-header',
  imports: [IconComponent],
  template: `
    <button
      type="button"
      class="icon-btn accent"
      [attr.aria-label]="adapter.format(previous(), 'monthYearName')"
      [disabled]="isFirst()"
      (click)="activeDateChange.emit(previous())"
    >
      <kavo-icon class="way" name="chevron_left" />
    </button>
    <span aria-live="polite">{{ label() }}</span>
    <button
      type="button"
      class="icon-btn accent"
      [attr.aria-label]="adapter.format(next(), 'monthYearName')"
      [disabled]="isLast()"
      (click)="activeDateChange.emit(next())"
    >
      <kavo-icon class="way" name="chevron_right" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      font: var(--font-label);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DatepickerHeaderComponent {
  readonly activeDate = input.required<Date>();
  readonly range = input.required<Interval<Date, Date>>();
  readonly activeDateChange = output<Date>();

  protected readonly adapter = inject(MondayFirstDateAdapter);
  protected readonly previous = computed(() => addMonths(this.activeDate(), -1));
  protected readonly next = computed(() => addMonths(this.activeDate(), 1));
  protected readonly isFirst = computed(
    () => differenceInCalendarMonths(this.activeDate(), this.range().start) <= 0,
  );
  protected readonly isLast = computed(
    () => differenceInCalendarMonths(this.range().end, this.activeDate()) <= 0,
  );
  protected readonly label = computed(() =>
    this.adapter.format(this.activeDate(), 'monthYearLabel').toLocaleUpperCase(this.adapter.locale),
  );
}
