import { Component, Element, Event, type EventEmitter, Host, Listen, Prop } from '@stencil/core';

/**
 * Radio buttons of which one is chosen.
 *
 * @slot - The radio buttons, at any depth.
 */
@Component({ tag: 'vorno-radio-group', styleUrl: 'vorno-radio-group.css', scoped: true })
export class VornoRadioGroup {
  @Element() private readonly host!: HTMLVornoRadioGroupElement;

  /** Of the chosen one. What is set later chooses none: that is done by `checked` of a radio button. */
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;

  @Event() valueChange!: EventEmitter<string | undefined>;

  /** The first value, until a radio button has it or another one is chosen. */
  private awaited?: string;
  private chosen?: HTMLVornoRadioElement;
  private readonly observer = new MutationObserver(() => this.keepOne());

  connectedCallback() {
    this.awaited = this.value;
    this.observer.observe(this.host, { childList: true, subtree: true });
  }

  componentDidLoad() {
    this.keepOne();
  }

  disconnectedCallback() {
    this.observer.disconnect();
  }

  /** On its way down to the radio button: whoever listens there hears of the group first. */
  @Listen('valueChange', { capture: true })
  onValueChange({ target }: Event) {
    const chosen = this.radios().find((radio) => radio === target);
    if (chosen && isChecked(chosen)) {
      this.valueChange.emit(chosen.value);
      this.choose(chosen);
    }
  }

  render() {
    return (
      <Host aria-describedby={this.vornoAriaDescribedby} role="radiogroup">
        <slot />
      </Host>
    );
  }

  /** Also when radio buttons come later, or the app checks another one: the last to be checked counts, as in a form. */
  private keepOne() {
    const radios = this.radios();
    const awaited =
      this.awaited === undefined ? undefined : radios.find(({ value }) => value === this.awaited);
    const checked = radios.filter(isChecked);
    const chosen = awaited ?? checked.findLast((radio) => radio !== this.chosen) ?? checked[0];
    if (chosen) {
      this.choose(chosen);
    }
  }

  private choose(chosen: HTMLVornoRadioElement) {
    this.awaited = undefined;
    this.chosen = chosen;
    this.value = chosen.value;
    for (const radio of this.radios()) {
      radio.checked = radio === chosen;
    }
  }

  /** Those of a group inside this one are its own. */
  private radios() {
    return [...this.host.querySelectorAll('vorno-radio')].filter(
      (radio) => radio.closest('vorno-radio-group') === this.host,
    );
  }
}

const isChecked = ({ checked }: HTMLVornoRadioElement) => `${checked}` === 'true';
