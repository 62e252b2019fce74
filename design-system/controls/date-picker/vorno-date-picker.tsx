import { Component, Event, type EventEmitter, Listen, Prop, State, Watch } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { type DatePickerLabels } from './date-picker-labels';
import { addDays, addMonths, endOfMonth, isoTextOf, localDay, startOfMonth, utcDay, weeksOf } from './days';

const LABELS: DatePickerLabels = {
  picker: 'Choose date',
  previousMonthButton: 'Previous month',
  nextMonthButton: 'Next month',
  monthSelect: 'Select month',
  yearSelect: 'Select year',
};

const MONTHS = Array.from({ length: 12 }, (_, month) => new Date(Date.UTC(2024, month)));
/** From a Sunday on. */
const WEEKDAYS = Array.from({ length: 7 }, (_, day) => new Date(Date.UTC(2024, 8, 1 + day)));

/** Where a key leads from the current day. */
const MOVES: Partial<Record<string, (day: Date, withShift: boolean) => Date>> = {
  ArrowLeft: (day) => addDays(day, -1),
  ArrowRight: (day) => addDays(day, 1),
  ArrowUp: (day) => addDays(day, -7),
  ArrowDown: (day) => addDays(day, 7),
  PageUp: (day, withShift) => addMonths(day, withShift ? -12 : -1),
  PageDown: (day, withShift) => addMonths(day, withShift ? 12 : 1),
  Home: startOfMonth,
  End: (day) => endOfMonth(day),
};

/** In a page that is read from right to left, the next day stands on the left. */
const MIRRORED: Partial<Record<string, string>> = { ArrowLeft: 'ArrowRight', ArrowRight: 'ArrowLeft' };

/** A calendar in which a day is chosen, or the first and the last of several. */
@Component({ tag: 'vorno-date-picker', styleUrl: 'vorno-date-picker.css', shadow: true })
export class VornoDatePicker {
  /** In place of the English ones, all of them. */
  @Prop() readonly labels?: DatePickerLabels;
  @Prop() readonly locale: string = 'en-US';
  /** Lets two days be chosen, with those between them. */
  @Prop() readonly range?: boolean;
  /** Its month is shown at first, by the date in UTC. */
  @Prop() readonly startDate?: Date;
  /** The chosen day or the ends of the range, by their dates here. */
  @Prop() readonly value?: Date | Date[];

  /** The day that the keys are at; its month is shown. */
  @State() private current = localDay(new Date());
  @State() private chosen: readonly Date[] = [];
  @State() private pointed?: Date;

  /** The day, or those of the range so far, at 00:00 UTC. */
  @Event({ bubbles: false }) valueChange!: EventEmitter<Date | Date[]>;

  private grid!: HTMLElement;
  private isMovedByKey = false;

  componentWillLoad() {
    this.takeValue();
    if (isDate(this.startDate)) {
      this.current = utcDay(this.startDate);
    }
  }

  componentDidRender() {
    if (this.isMovedByKey) {
      this.isMovedByKey = false;
      this.grid.querySelector<HTMLElement>('[tabindex="0"]')?.focus();
    }
  }

  @Watch('value')
  takeValue() {
    const chosen = [this.value].flat().filter(isDate).map(localDay);
    if (`${chosen.map(Number)}` !== `${this.chosen.map(Number)}`) {
      this.chosen = chosen;
      this.current = chosen[0] ?? this.current;
    }
  }

  @Watch('range')
  clear() {
    this.chosen = [];
  }

  /** Around it, a click would close a popover, or go on to the field of a label. */
  @Listen('click')
  onClick(event: MouseEvent) {
    event.stopPropagation();
    event.preventDefault();
  }

  render() {
    const { current } = this;
    const labels = this.labels ?? LABELS;
    const monthName = this.formatter({ month: 'long' });
    return (
      <div aria-label={labels.picker} class="date-picker" role="group">
        <div class="date-picker__header">
          <vorno-visually-hidden aria-atomic="true" aria-live="polite">
            {this.formatter({ day: 'numeric', month: 'long', year: 'numeric' }).format(current)}
          </vorno-visually-hidden>
          <div class="date-picker__current-month">
            <select
              aria-label={labels.monthSelect}
              class="date-picker__month-select"
              onChange={this.showMonth}
            >
              {MONTHS.map((month, index) => (
                <option selected={index === current.getUTCMonth()}>{monthName.format(month)}</option>
              ))}
            </select>
            <input
              aria-label={labels.yearSelect}
              class="date-picker__year-select"
              max="9999"
              min="1"
              onChange={this.showYear}
              type="number"
              value={current.getUTCFullYear()}
            />
          </div>
          <button
            aria-label={labels.previousMonthButton}
            class="date-picker__previous-month-button"
            onClick={() => (this.current = addMonths(this.current, -1))}
            type="button"
          >
            <vorno-icon-chevron-left />
          </button>
          <button
            aria-label={labels.nextMonthButton}
            class="date-picker__next-month-button"
            onClick={() => (this.current = addMonths(this.current, 1))}
            type="button"
          >
            <vorno-icon-chevron-right />
          </button>
        </div>
        {this.renderGrid()}
      </div>
    );
  }

  private renderGrid() {
    const { current, chosen, pointed, range } = this;
    const today = localDay(new Date());
    const shortName = this.formatter({ weekday: 'short' });
    const longName = this.formatter({ weekday: 'long' });
    const letter = this.formatter({ weekday: 'narrow' });
    const spokenName = this.formatter({ day: 'numeric', month: 'long' });
    // A range that has only begun reaches to where one is.
    const ends = range && chosen.length === 1 ? [...chosen, pointed ?? current] : range ? chosen : [];
    const start = Math.min(...ends.map(Number));
    const end = Math.max(...ends.map(Number));
    return (
      <table
        class="date-picker__grid"
        onKeyDown={this.onKeyDown}
        onMouseLeave={() => (this.pointed = undefined)}
        ref={(grid) => (this.grid = grid ?? this.grid)}
        role="grid"
      >
        <thead role="rowgroup">
          <tr class="date-picker__weekday-row" role="row">
            {WEEKDAYS.map((day) => (
              <th abbr={longName.format(day)} class="date-picker__weekday" role="columnheader" scope="col">
                {/* Arabic has no shorter names that would still be words. */}
                {(shortName.format(day) === longName.format(day) ? letter : shortName).format(day)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody role="rowgroup">
          {weeksOf(current).map((week) => (
            <tr class="date-picker__calendar-row" role="row">
              {week.map((day) => {
                const time = +day;
                const isChosen = isAmong(chosen, day);
                return (
                  <td
                    aria-label={spokenName.format(day)}
                    aria-selected={`${isChosen}`}
                    class={joinClassNames('date-picker__date', {
                      'date-picker__date--current': time === +current,
                      'date-picker__date--end': time === end,
                      'date-picker__date--in-range': start < time && time < end,
                      'date-picker__date--overflowing': day.getUTCMonth() !== current.getUTCMonth(),
                      'date-picker__date--selected': isChosen,
                      'date-picker__date--start': time === start,
                      'date-picker__date--today': time === +today,
                    })}
                    data-date={isoTextOf(day)}
                    onClick={() => this.pick(day)}
                    onMouseEnter={() => range && (this.pointed = day)}
                    role="gridcell"
                    tabindex={time === +current ? 0 : -1}
                  >
                    <span class="date-picker__day">{day.getUTCDate()}</span>
                  </td>
                );
              })}
            </tr>
          ))}
        </tbody>
      </table>
    );
  }

  private readonly showMonth = ({ target }: Event) => {
    const { selectedIndex } = target as HTMLSelectElement;
    this.current = addMonths(this.current, selectedIndex - this.current.getUTCMonth());
  };

  private readonly showYear = ({ target }: Event) => {
    const field = target as HTMLInputElement;
    if (field.value && field.validity.valid) {
      const years = field.valueAsNumber - this.current.getUTCFullYear();
      this.current = addMonths(this.current, 12 * years);
    } else {
      field.value = `${this.current.getUTCFullYear()}`;
    }
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    const isMirrored = getComputedStyle(this.grid).direction === 'rtl';
    const move = MOVES[(isMirrored && MIRRORED[event.code]) || event.code];
    if (move) {
      this.current = move(this.current, event.shiftKey);
      this.pointed = undefined;
      this.isMovedByKey = true;
    } else if (event.code === 'Space' || event.code === 'Enter') {
      // Held, it would end a range where it begins it.
      if (!event.repeat) {
        this.pick(this.current);
      }
    } else {
      return;
    }
    event.preventDefault();
  };

  private pick(day: Date) {
    this.current = day;
    if (this.range) {
      const isBegun = this.chosen.length === 1;
      this.chosen = isBegun ? [...this.chosen, day].sort((one, other) => +one - +other) : [day];
      this.valueChange.emit([...this.chosen]);
    } else if (!isAmong(this.chosen, day)) {
      this.chosen = [day];
      this.valueChange.emit(day);
    }
  }

  /** In the calendar that the days are of, also where another one is common. */
  private formatter(options: Intl.DateTimeFormatOptions) {
    // Servers and phones like to write "de_DE".
    const locale = this.locale.replaceAll('_', '-');
    return new Intl.DateTimeFormat(locale, { calendar: 'gregory', timeZone: 'UTC', ...options });
  }
}

const isDate = (value: unknown): value is Date => value instanceof Date && !Number.isNaN(+value);

const isAmong = (days: readonly Date[], day: Date) => days.some((other) => +other === +day);
