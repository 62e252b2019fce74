import { Component, Element, Event, type EventEmitter, Prop, State, Watch } from '@stencil/core';
import { focusInserted } from '../../foundation/dom/focus-inserted';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { tellChange } from '../../foundation/dom/tell-change';
import { joinClassNames } from '../../foundation/join-class-names';
import { IconSize } from '../../foundation/viewport/icon-size';
import { stepNumber } from './step-number';

/** A number field takes them for digits, where they only make it unreadable. */
const NO_DIGITS = ['+', '-', 'e'];
/** What browsers draw in these is no text that could be measured. */
const DRAWN_TYPES = ['color', 'date', 'datetime-local', 'month', 'range', 'time', 'week'];

/** A line of text, a number or a password; with more than one row, a text that the field grows with. */
@Component({ tag: 'vorno-text-input', styleUrl: 'vorno-text-input.css', scoped: true })
export class VornoTextInput {
  @Element() private readonly host!: HTMLVornoTextInputElement;

  @Prop() readonly autoComplete: string = 'on';
  @Prop() readonly autoFocus?: boolean;
  /** Selects the whole text when the field gets the focus. */
  @Prop() readonly autoSelect?: boolean;
  /** Offers a button that empties the field. Passwords, numbers and counted texts have none. */
  @Prop() readonly clearable?: boolean;
  @Prop() readonly clearButtonLabel: string = 'Clear input';
  @Prop() readonly disabled?: boolean;
  /** Takes the full width, in place of the text's. */
  @Prop() readonly disableDynamicWidth?: boolean;
  @Prop() readonly inline?: boolean;
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  @Prop() readonly max?: number;
  @Prop() readonly maxLength?: number;
  @Prop() readonly min?: number;
  /** Which keys a phone offers. */
  @Prop() readonly mode?: string;
  @Prop() readonly passwordToggleLabel: string = 'Toggle password display';
  @Prop() readonly prefixLabel?: string;
  @Prop() readonly required?: boolean;
  @Prop() readonly rows: number = 1;
  @Prop() readonly showCharacterCounter?: boolean;
  @Prop() readonly spellCheck?: boolean;
  @Prop() readonly step?: number;
  @Prop() readonly suffixLabel?: string;
  @Prop() readonly type: string = 'text';
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaAutocomplete?: string;
  @Prop() readonly vornoAriaControls?: string;
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaExpanded?: string;
  @Prop() readonly vornoAriaLabelledby?: string;
  @Prop() readonly vornoRole?: string;

  @State() private showPassword = false;

  @Event() inputFocus!: EventEmitter<FocusEvent>;
  @Event() inputBlur!: EventEmitter<FocusEvent>;
  @Event() valueChange!: EventEmitter<string>;

  private readonly formPart = new FormPart(() => {
    this.value = firstValue(this.host, 'value') as string | undefined;
    if (this.field) {
      this.field.defaultValue = this.value ?? '';
    }
  });
  private field!: HTMLInputElement | HTMLTextAreaElement;
  private renderedType?: string;
  private readonly iconSize = new IconSize(() => [...this.host.querySelectorAll('button > *')]);
  /** What is hidden has no size yet, and larger type needs more room. */
  private readonly sizeObserver = new ResizeObserver(() => requestAnimationFrame(() => this.fitToContent()));
  private readonly takeField = (field?: HTMLElement) => {
    if (field && field !== this.field) {
      this.field = field as HTMLInputElement;
      this.showValue();
    }
  };

  connectedCallback() {
    this.formPart.follow(this.host);
    this.iconSize.follow();
    if (this.field) {
      this.sizeObserver.observe(this.host);
    }
  }

  componentDidLoad() {
    this.sizeObserver.observe(this.host);
    focusInserted(this.field);
  }

  componentDidRender() {
    if (this.type !== this.renderedType) {
      this.renderedType = this.type;
      // The browser drops what doesn't fit the type, and may have got the value first.
      this.showValue();
    }
    this.iconSize.apply();
    this.fitToContent();
  }

  disconnectedCallback() {
    this.formPart.release();
    this.iconSize.release();
    this.sizeObserver.disconnect();
  }

  /**
   * At once: its form may be sent next. An attribute would not do, since the browser keeps to what was typed. Not at each render:
   * pages also fill in a form by its `elements`.
   */
  @Watch('value')
  showValue() {
    const value = this.value ?? '';
    if (this.field && this.field.value !== value) {
      this.field.value = value;
    }
  }

  render() {
    const isNumber = this.type === 'number';
    const isPassword = this.type === 'password';
    const attributes = {
      'aria-autocomplete': this.vornoAriaAutocomplete,
      'aria-controls': this.vornoAriaControls,
      'aria-describedby': this.vornoAriaDescribedby,
      'aria-disabled': this.disabled ? 'true' : undefined,
      'aria-expanded': this.vornoAriaExpanded,
      'aria-invalid': this.invalid === undefined ? undefined : `${this.invalid}`,
      'aria-labelledby': this.vornoAriaLabelledby,
      autocomplete: this.autoComplete,
      autofocus: this.autoFocus,
      class: 'text-input__input',
      dir: 'auto',
      disabled: this.disabled,
      inputMode: this.mode,
      maxLength: this.maxLength,
      name: this.inputName,
      onBlur: (event: FocusEvent) => this.inputBlur.emit(event),
      onFocus: this.onFocus,
      onInput: this.onInput,
      // For the frame, which sees by it whether the field is empty.
      placeholder: ' ',
      ref: this.takeField,
      required: this.required,
      role: this.vornoRole,
      spellcheck: this.spellCheck,
    };
    return (
      <div
        class={joinClassNames('text-input', `text-input--type-${this.type}`, {
          'text-input--clearable': this.clearable,
          'text-input--disabled': this.disabled,
          'text-input--disable-dynamic-width': this.disableDynamicWidth,
          'text-input--inline': this.inline,
          'text-input--show-password': isPassword && this.showPassword,
        })}
      >
        {this.prefixLabel && <span class="text-input__prefix">{this.prefixLabel}</span>}
        {this.rows > 1 ? (
          <textarea {...attributes} rows={this.rows} />
        ) : (
          <input
            {...attributes}
            {...(isNumber && {
              max: this.max,
              min: this.min,
              step: this.step,
              onKeyDown: refuseNoDigits,
              onWheel: keepNumber,
            })}
            type={isPassword && this.showPassword ? 'text' : this.type}
          />
        )}
        {this.suffixLabel && <span class="text-input__suffix">{this.suffixLabel}</span>}
        {this.canBeCleared() && (
          <button
            aria-label={this.clearButtonLabel}
            class="text-input__button"
            onClick={this.clear}
            type="button"
          >
            <vorno-icon-cancel />
          </button>
        )}
        {isPassword && !this.disabled && (
          <button
            aria-label={this.passwordToggleLabel}
            class="text-input__button"
            onClick={() => (this.showPassword = !this.showPassword)}
            type="button"
          >
            {this.showPassword ? <vorno-icon-visibility-off /> : <vorno-icon-visibility />}
          </button>
        )}
        {isNumber && !this.disabled && (
          <span class="text-input__stepper">
            <button aria-hidden="true" onClick={() => this.stepBy(1)} tabindex={-1} type="button">
              <vorno-icon-expand-less />
            </button>
            <button aria-hidden="true" onClick={() => this.stepBy(-1)} tabindex={-1} type="button">
              <vorno-icon-expand-more />
            </button>
          </span>
        )}
        {this.showCharacterCounter && (
          <span class="text-input__counter">
            {this.value?.length ?? 0} {this.maxLength ? `/ ${this.maxLength}` : ''}
          </span>
        )}
      </div>
    );
  }

  private readonly onFocus = (event: FocusEvent) => {
    this.inputFocus.emit(event);
    if (this.autoSelect) {
      this.field.select();
    }
  };

  private readonly clear = () => {
    this.enter('');
    this.field.focus();
  };

  private canBeCleared() {
    const { clearable, disabled, value, type, showCharacterCounter } = this;
    return clearable && !disabled && value && !['password', 'number'].includes(type) && !showCharacterCounter;
  }

  private readonly onInput = () => {
    this.value = this.field.value;
    this.valueChange.emit(this.value);
  };

  private enter(value: string) {
    this.field.value = value;
    tellChange(this.field);
  }

  private stepBy(direction: 1 | -1) {
    this.enter(stepNumber(this.field.value, direction, this));
  }

  /** A line is as wide as its text, so that a suffix follows it; a longer text is as high as it needs. */
  private fitToContent() {
    const { style } = this.field;
    style.width = '';
    style.height = '';
    if (this.rows > 1) {
      style.height = `${this.field.scrollHeight}px`;
    } else if (DRAWN_TYPES.includes(this.type)) {
      style.width = '100%';
    } else if (this.type !== 'password' && !this.disableDynamicWidth) {
      style.width = `${this.field.scrollWidth}px`;
    }
  }
}

/** Whoever scrolls the page over a field that has the focus would change its number without noticing. */
const keepNumber = ({ currentTarget }: WheelEvent) => {
  const field = currentTarget as HTMLInputElement;
  field.readOnly = true;
  setTimeout(() => (field.readOnly = false));
};

const refuseNoDigits = (event: KeyboardEvent) => {
  // With Ctrl, they enlarge the page.
  if (NO_DIGITS.includes(event.key) && !event.ctrlKey && !event.metaKey) {
    event.preventDefault();
  }
};
