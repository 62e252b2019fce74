import { Component, Element, Event, type EventEmitter, Prop, Watch } from '@stencil/core';
import { focusInserted } from '../../foundation/dom/focus-inserted';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { tellChange } from '../../foundation/dom/tell-change';
import { joinClassNames } from '../../foundation/join-class-names';
import { uniqueId } from '../../foundation/unique-id';
import { IconSize } from '../../foundation/viewport/icon-size';
import { remInPixels } from '../../foundation/viewport/rem-in-pixels';
import { isoTextOf } from '../date-picker/days';
import { type DatePickerLabels } from '../date-picker/date-picker-labels';
import { formatDay, maskDay, parseDay } from './date-pattern';

/** From the button to the lower edge and the end of the frame, in rem. */
const TO_EDGES = [1.625, 1] as const;
const TO_INLINE_EDGES = [0.75, 0.75] as const;

/** A day that is typed, or picked in a calendar. Stands in a form control. */
@Component({
  tag: 'vorno-date-input',
  styleUrls: ['../text-input/vorno-text-input.css', 'vorno-date-input.css'],
  scoped: true,
})
export class VornoDateInput {
  @Element() private readonly host!: HTMLVornoDateInputElement;

  @Prop() readonly autoFocus?: boolean;
  /** Selects the whole text when the field gets the focus. */
  @Prop() readonly autoSelect?: boolean;
  @Prop() readonly datePickerLabel: string = 'Date picker';
  @Prop() readonly datePickerTriggerLabel: string = 'Open date picker';
  @Prop() readonly disabled?: boolean;
  /** How the day is shown and typed: `y`, `M` and `d` each stand for a digit of year, month and day. */
  @Prop() readonly format: string = 'yyyy-MM-dd';
  @Prop() readonly inline?: boolean;
  /** By which a form sends the day, as "yyyy-MM-dd" whatever the format. */
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  /** Of the calendar. */
  @Prop() readonly labels?: DatePickerLabels;
  /** Of the calendar. */
  @Prop() readonly locale: string = 'en-US';
  @Prop() readonly placeholder: string = 'yyyy-mm-dd';
  @Prop() readonly required?: boolean;
  /** As "yyyy-MM-dd", whatever the format. */
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaLabelledby?: string;

  /** The day as "yyyy-MM-dd", or nothing when the field was emptied. */
  @Event() valueChange!: EventEmitter<string | undefined>;

  private readonly formPart = new FormPart(() => {
    this.value = firstValue(this.host, 'value') as string | undefined;
    this.showValue();
    this.field?.setAttribute('value', this.field.value);
  });
  private readonly fieldId = uniqueId('vorno-date-input');
  private field!: HTMLInputElement;
  /** Sends the day. */
  private sent?: HTMLInputElement;
  private icon?: HTMLElement;
  private popover?: HTMLVornoPopoverElement;
  private readonly iconSize = new IconSize(() => this.icon);

  connectedCallback() {
    this.formPart.follow(this.host);
    this.iconSize.follow();
  }

  componentDidLoad() {
    this.iconSize.apply();
    this.showValue();
    focusInserted(this.field);
  }

  disconnectedCallback() {
    this.formPart.release();
    this.iconSize.release();
  }

  /** Not while one types: what is half typed stays. */
  @Watch('format')
  @Watch('value')
  showValue() {
    const text = formatDay(this.value, this.format) ?? '';
    if (this.field && this.field.value !== text) {
      this.field.value = text;
    }
    if (this.sent) {
      this.sent.value = this.value ?? '';
    }
    this.check();
  }

  render() {
    const { disabled, inline, invalid, fieldId } = this;
    const triggerId = `${fieldId}-trigger`;
    const [below, beside] = inline ? TO_INLINE_EDGES : TO_EDGES;
    const day = formatDay(this.value, 'yyyy-MM-dd');
    return [
      <div
        class={joinClassNames(
          'text-input text-input--clearable text-input--disable-dynamic-width date-input',
          {
            'date-input--inline': inline,
            'text-input--disabled': disabled,
            'text-input--inline': inline,
          },
        )}
      >
        <input
          aria-describedby={this.vornoAriaDescribedby}
          aria-disabled={disabled ? 'true' : undefined}
          aria-invalid={invalid === undefined ? undefined : `${invalid}`}
          aria-labelledby={this.vornoAriaLabelledby}
          autofocus={this.autoFocus}
          class="text-input__input"
          disabled={disabled}
          id={fieldId}
          onBlur={this.onBlur}
          onClick={(event) => event.preventDefault()}
          onFocus={() => this.autoSelect && this.field.select()}
          onInput={this.onInput}
          onKeyDown={this.onKeyDown}
          placeholder={this.placeholder}
          ref={(field) => (this.field = field ?? this.field)}
          required={this.required}
          type="text"
        />
        <button
          aria-label={this.datePickerTriggerLabel}
          class="text-input__button"
          disabled={disabled}
          id={triggerId}
          type="button"
        >
          <vorno-icon-today ref={(icon) => (this.icon = icon)} />
        </button>
        <input
          disabled={disabled}
          name={this.inputName}
          ref={(sent) => (this.sent = sent)}
          type="hidden"
          value={this.value ?? ''}
        />
      </div>,
      !disabled && (
        <vorno-popover
          label={this.datePickerLabel}
          offset={[below * remInPixels(), beside * remInPixels()]}
          placement="bottom-end"
          popoverId={`${fieldId}-popover`}
          ref={(popover) => (this.popover = popover)}
          trigger={triggerId}
        >
          <vorno-date-picker
            class="date-input__picker"
            labels={this.labels}
            locale={this.locale}
            onValueChange={this.onPick}
            value={day === undefined ? undefined : new Date(`${day}T00:00`)}
          />
        </vorno-popover>
      ),
    ];
  }

  private readonly onBlur = () => {
    // Whoever looks a day up in another window types on afterwards.
    if (document.hasFocus()) {
      this.dropNoDay();
    }
  };

  private readonly onKeyDown = ({ key }: KeyboardEvent) => {
    // It may send the form.
    if (key === 'Enter') {
      this.dropNoDay();
    }
  };

  /**
   * What is no day doesn't outlast the typing, or one would take it for the value. Only a form that checks its fields is not sent
   * with it, and says so.
   */
  private dropNoDay() {
    const { form } = this.field;
    if (!form || form.noValidate) {
      this.showValue();
    }
  }

  /** Or the form would be sent with the day from before, or without any. */
  private check() {
    const isValue = this.field?.value === (formatDay(this.value, this.format) ?? '');
    this.field?.setCustomValidity(isValue ? '' : `${wrongFormat()} ${this.format}`);
  }

  private readonly onInput = ({ inputType }: InputEvent) => {
    const { field, format } = this;
    const typed = field.value;
    const day = parseDay(typed, format);
    if (day || !typed) {
      this.change(day);
    }
    const isDeletion = /^delete/.test(inputType);
    const masked = maskDay(typed, format, !isDeletion);
    if (masked !== typed) {
      const before = typed.slice(0, field.selectionStart ?? typed.length);
      const caret = maskDay(before, format, !isDeletion || inputType === 'deleteContentForward').length;
      field.value = masked;
      field.setSelectionRange(caret, caret);
      field.dispatchEvent(new InputEvent('input', { bubbles: true, inputType }));
    }
    this.check();
  };

  /** The calendar tells a day by its date in UTC. */
  private readonly onPick = ({ detail }: CustomEvent<Date | Date[]>) => {
    this.change(isoTextOf(detail as Date));
    // Also where the value is what it was: something else may stand in the field.
    this.showValue();
    tellChange(this.host);
    void this.popover?.close();
  };

  private change(day: string | undefined) {
    this.value = day;
    this.valueChange.emit(day);
  }
}

/** In the browser's own words, which are in its reader's language. */
const wrongFormat = () =>
  Object.assign(document.createElement('input'), { pattern: 'a', value: 'b' }).validationMessage;
