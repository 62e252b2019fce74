import { Component, Element, Event, type EventEmitter, Prop, Watch } from '@stencil/core';
import { firstValue } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { joinClassNames } from '../../foundation/join-class-names';
import { ChoiceTexts } from '../choice/choice-texts';
import { isOn } from '../choice/is-on';
import { showChoice } from '../choice/show-choice';

/** Something to tick. */
@Component({
  tag: 'vorno-checkbox',
  styleUrls: ['../choice/choice.css', 'vorno-checkbox.css'],
  scoped: true,
})
export class VornoCheckbox {
  @Element() private readonly host!: HTMLVornoCheckboxElement;

  /** `indeterminate` where only some of several things are chosen. */
  @Prop({ mutable: true }) checked: boolean | 'true' | 'false' | 'indeterminate' = false;
  @Prop() readonly description?: string;
  @Prop() readonly disabled: boolean = false;
  @Prop() readonly inputId?: string;
  @Prop() readonly inputName?: string;
  @Prop() readonly invalid?: boolean;
  @Prop() readonly label?: string;
  @Prop() readonly value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;
  @Prop() readonly vornoAriaLabel?: string;

  @Event() valueChange!: EventEmitter<boolean>;

  private readonly formPart = new FormPart(() => {
    const checked = firstValue(this.host, 'checked');
    this.checked = checked === 'indeterminate' ? checked : isOn(checked);
  });

  connectedCallback() {
    this.formPart.follow(this.host);
  }

  disconnectedCallback() {
    this.formPart.release();
  }

  @Watch('checked')
  showChecked() {
    showChoice(isOn(this.checked), this.checked === 'indeterminate')(this.host.querySelector('input'));
  }

  render() {
    const isChecked = isOn(this.checked);
    const isUnchecked = `${this.checked}` === 'false';
    const isIndeterminate = this.checked === 'indeterminate';
    return (
      <label
        class={joinClassNames('checkbox', {
          'checkbox--checked': isChecked,
          'checkbox--unchecked': isUnchecked,
          'checkbox--indeterminate': isIndeterminate,
          'checkbox--disabled': this.disabled,
          'checkbox--invalid': this.invalid,
          'choice--marked': isChecked || isIndeterminate,
          'choice--invalid': this.invalid,
        })}
        htmlFor={this.inputId}
      >
        <span class="choice__control">
          <vorno-visually-hidden>
            <input
              aria-checked={isChecked ? 'true' : isUnchecked ? 'false' : 'mixed'}
              aria-describedby={this.vornoAriaDescribedby}
              aria-invalid={this.invalid === undefined ? undefined : `${this.invalid}`}
              aria-label={this.vornoAriaLabel}
              disabled={this.disabled}
              id={this.inputId}
              name={this.inputName}
              onChange={this.toggle}
              ref={showChoice(isChecked, isIndeterminate)}
              type="checkbox"
              value={this.value}
            />
          </vorno-visually-hidden>
          <span aria-hidden="true" class="choice__mark checkbox__box">
            {isChecked && <vorno-icon-check-strong />}
            {isIndeterminate && <span class="checkbox__bar" />}
          </span>
        </span>
        {(this.label || this.description) && (
          <ChoiceTexts description={this.description} label={this.label} />
        )}
      </label>
    );
  }

  private readonly toggle = () => {
    const isChecked = !isOn(this.checked);
    this.checked = isChecked;
    this.valueChange.emit(isChecked);
  };
}
