import { Component, Element, Event, type EventEmitter, Host, Listen, Prop, Watch } from '@stencil/core';
import { firstValue, setChecked } from '../../foundation/dom/first-values';
import { FormPart } from '../../foundation/dom/form-part';
import { isOn } from '../choice/is-on';

/**
 * Radio buttons of which one is chosen.
 *
 * @slot - The radio buttons, at any depth.
 */
@Component({ tag: 'vorno-radio-group', styleUrl: 'vorno-radio-group.css', scoped: true })
export class VornoRadioGroup {
  @Element() private readonly host!: HTMLVornoRadioGroupElement;

  /** Of the chosen one. */
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;

  @Event() valueChange!: EventEmitter<string | undefined>;

  private readonly formPart = new FormPart(() => {
    this.value = firstValue(this.host, 'value') as string | undefined;
    this.radios().forEach((radio) => setChecked(radio, isOn(firstValue(radio, 'checked'))));
    this.chosen = undefined;
    this.keepOne();
  });
  private chosen?: HTMLVornoRadioElement;
  private readonly observer = new MutationObserver(() => this.keepOne());

  connectedCallback() {
    this.formPart.follow(this.host);
    this.observer.observe(this.host, { attributeFilter: ['value'], childList: true, subtree: true });
  }

  componentDidLoad() {
    this.keepOne();
  }

  disconnectedCallback() {
    this.formPart.release();
    this.observer.disconnect();
  }

  @Watch('value')
  onValueSet() {
    if (this.value !== this.chosen?.value) {
      this.choose(this.findByValue());
    }
  }

  /** On its way down to the radio button: whoever listens there hears of the group first. */
  @Listen('valueChange', { capture: true })
  onValueChange({ target }: Event) {
    const chosen = this.radios().find((radio) => radio === target);
    if (chosen && isOn(chosen.checked)) {
      this.valueChange.emit(chosen.value);
      this.choose(chosen);
    }
  }

  render() {
    return <Host aria-describedby={this.vornoAriaDescribedby} role="radiogroup" />;
  }

  /** Also when radio buttons come and go, or the app checks another one: the last to be checked counts, as in a form. */
  private keepOne() {
    const radios = this.radios();
    const checked = radios.findLast((radio) => isOn(radio.checked) && radio !== this.chosen);
    // The app may use its radio buttons again for other values.
    const isAnother = this.value !== undefined && this.value !== this.chosen?.value;
    if (!this.chosen || !radios.includes(this.chosen) || isAnother) {
      this.choose(this.findByValue() ?? checked);
    } else if (checked) {
      this.choose(checked);
    } else if (!isOn(this.chosen.checked)) {
      this.value = undefined;
    }
  }

  private choose(chosen: HTMLVornoRadioElement | undefined) {
    this.chosen = chosen;
    for (const radio of this.radios()) {
      setChecked(radio, radio === chosen);
    }
    // Otherwise the value waits for a radio button that has it.
    if (chosen) {
      this.value = chosen.value;
    }
  }

  private findByValue() {
    return this.value === undefined ? undefined : this.radios().find(({ value }) => value === this.value);
  }

  /** Those of a group inside this one are its own. */
  private radios() {
    return [...this.host.querySelectorAll('vorno-radio')].filter(
      (radio) => radio.closest('vorno-radio-group') === this.host,
    );
  }
}
