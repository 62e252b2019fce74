import {
  ChangeDetectionStrategy,
  Component,
  computed,
  forwardRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { NG_VALUE_ACCESSOR, type ControlValueAccessor } from '@angular/forms';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type Text } from '@kavo/translations/text-key';
import { addYears, endOfDay, isWithinInterval, startOfDay } from 'date-fns';
import { DialogReference } from '../../dialogs/dialog-reference';
import { CalendarPopupComponent } from './calendar-popup.component';
import { MondayFirstDateAdapter } from './monday-first-date-adapter';
import { PickerFieldComponent } from './picker-field.component';

/** A day, chosen from a calendar; unless its caller says otherwise, at most a year away. */
@Component({
  selector: 'kavo-date-picker',
  imports: [CalendarPopupComponent, PickerFieldComponent],
  template: `
    <kavo-picker-field
      #field
      icon="calendar_month"
      [label]="label()"
      [text]="text()"
      [disabled]="isDisabled()"
      [invalid]="isInvalid()"
      [error]="isInvalid() ? error() : ''"
      [centeredOnPhone]="true"
      (keydown.escape)="resetToNow($event)"
      (focusout)="wasLeft.set(wasLeft() || !field.isOpen())"
    >
      <ng-template>
        <kavo-calendar-popup
          [selected]="selected()"
          [range]="range()"
          (picked)="pick($event); field.close()"
        />
      </ng-template>
    </kavo-picker-field>
  `,
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => DatePickerComponent), multi: true },
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DatePickerComponent implements ControlValueAccessor {
  readonly date = input<Date | null>(new Date());
  readonly minDate = input(addYears(new Date(), -1));
  readonly maxDate = input(addYears(new Date(), 1));
  /** The host may have a reason of its own. */
  readonly valid = input(true);
  readonly disabled = input(false);
  readonly label = input<Text>('FORM.date.label');
  /** Shown as it is while the date lies outside its bounds, once the field has been left. */
  readonly error = input('');
  readonly dateChange = output<Date>();

  private readonly adapter = inject(MondayFirstDateAdapter);
  /** In a dialog the Escape key closes that: a date that one has just chosen must not change unnoticed. */
  private readonly resetsOnEscape = !inject(DialogReference, { optional: true });
  private reportToForm?: (date: Date) => void;

  protected readonly selected = linkedSignal(this.date);
  protected readonly isDisabled = linkedSignal(this.disabled);
  protected readonly wasLeft = signal(false);
  protected readonly range = computed(() => ({
    start: startOfDay(this.minDate()),
    end: endOfDay(this.maxDate()),
  }));
  protected readonly text = computed(() => {
    const date = this.selected();
    return date ? this.adapter.format(date, 'dateInput') : '';
  });
  protected readonly isInvalid = computed(() => {
    const date = this.selected();
    return !this.valid() || (this.wasLeft() && !!date && !isWithinInterval(date, this.range()));
  });

  writeValue(date: Date | null): void {
    this.selected.set(date);
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabled.set(isDisabled);
  }

  registerOnChange(report: (date: Date) => void): void {
    this.reportToForm = report;
  }

  registerOnTouched(): void {
    // Forms that hold a date don't ask whether it was touched.
  }

  protected pick(date: Date): void {
    this.selected.set(date);
    this.dateChange.emit(date);
    this.reportToForm?.(date);
  }

  protected resetToNow(event: Event): void {
    if (this.selected() && this.resetsOnEscape) {
      stopEvent(event);
      this.pick(new Date());
    }
  }
}
