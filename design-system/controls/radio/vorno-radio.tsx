import { Component, Element, Event, type EventEmitter, Prop, Watch } from '@stencil/core';
import { firstValue, setChecked } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { joinClassNames } from '../../foundation/join-class-names';
import { ChoiceTexts } from '../choice/choice-texts';
import { isOn } from '../choice/is-on';
import { showChoice } from '../choice/show-choice';

/** One of several things of which one is chosen. Those with one `input-name` are a single stop for the Tab key. */
@Component({ tag: 'vorno-radio', styleUrls: ['../choice/choice.css', 'vorno-radio.css'], scoped: true })
export class VornoRadio {
  @Element() private readonly host!: HTMLVornoRadioElement;

  @Prop({ mutable: true }) checked: boolean | 'true' | 'false' = false;
  @Prop() readonly description?: string;
  @Prop() readonly disabled: boolean = false;
  @Prop() readonly inputId?: string;
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  @Prop() readonly label?: string;
  @Prop() readonly value?: string;

  @Event() valueChange!: EventEmitter<string | undefined>;

  private readonly formPart = new FormPart(() => {
    if (!this.isInGroup()) {
      this.checked = isOn(firstValue(this.host, 'checked'));
    }
  });

  connectedCallback() {
    this.formPart.follow(this.host);
    this.releaseOthers();
  }

  disconnectedCallback() {
    this.formPart.release();
  }

  @Watch('checked')
  showChecked() {
    showChoice(isOn(this.checked))(this.host.querySelector('input'));
  }

  /** The others of its name give way to it at once, as the browser's own do. */
  @Watch('checked')
  releaseOthers() {
    const { host, inputName } = this;
    if (!isOn(this.checked) || !inputName) {
      return;
    }
    const root = host.getRootNode() as Document | ShadowRoot;
    for (const other of root.querySelectorAll('vorno-radio')) {
      if (other !== host && other.inputName === inputName && other.closest('form') === host.closest('form')) {
        setChecked(other, false);
      }
    }
  }

  render() {
    const isChecked = isOn(this.checked);
    return (
      <label
        class={joinClassNames('radio', `radio--${isChecked ? 'checked' : 'unchecked'}`, {
          'radio--disabled': this.disabled,
          'radio--invalid': this.invalid,
          'choice--marked': isChecked,
          'choice--invalid': this.invalid,
        })}
        htmlFor={this.inputId}
      >
        <span class="choice__control">
          <vorno-visually-hidden>
            <input
              aria-checked={`${isChecked}`}
              aria-invalid={this.invalid ? 'true' : undefined}
              disabled={this.disabled}
              id={this.inputId}
              name={this.inputName}
              onChange={this.choose}
              ref={showChoice(isChecked)}
              type="radio"
              value={this.value}
            />
          </vorno-visually-hidden>
          <span aria-hidden="true" class="choice__mark radio__circle">
            {isChecked && <span class="radio__dot" />}
          </span>
        </span>
        <ChoiceTexts description={this.description} label={this.label} />
      </label>
    );
  }

  /** Which then says which one is chosen. */
  private isInGroup() {
    return this.host.closest('vorno-radio-group') !== null;
  }

  private readonly choose = () => {
    this.checked = true;
    this.valueChange.emit(this.value);
  };
}
