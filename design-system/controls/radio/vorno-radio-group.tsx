import { Component, Element, Event, type EventEmitter, Host, Listen, Prop } from '@stencil/core';

/**
 * Radio buttons of which one is chosen.
 *
 * @slot - The radio buttons, at any depth.
 */
@Component({ tag: 'vorno-radio-group', styleUrl: 'vorno-radio-group.css', scoped: true })
export class VornoRadioGroup {
  @Element() private readonly host!: HTMLVornoRadioGroupElement;

  /** Of the chosen one. What is set later chooses none. */
  @Prop({ mutable: true }) value?: string;
  @Prop() readonly vornoAriaDescribedby?: string;

  @Event() valueChange!: EventEmitter<string | undefined>;

  private readonly observer = new MutationObserver(() => this.keepOne());

  connectedCallback() {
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
      this.value = chosen.value;
      this.keepOnly(chosen);
    }
  }

  render() {
    return (
      <Host aria-describedby={this.vornoAriaDescribedby} role="radiogroup">
        <slot />
      </Host>
    );
  }

  /** Also of those that come later. */
  private keepOne() {
    const radios = this.radios();
    const byValue = this.value === undefined ? undefined : radios.find(({ value }) => value === this.value);
    const chosen = byValue ?? radios.findLast(isChecked);
    if (chosen) {
      chosen.checked = true;
      this.keepOnly(chosen);
    }
  }

  private keepOnly(chosen: HTMLVornoRadioElement) {
    for (const radio of this.radios()) {
      if (radio !== chosen) {
        radio.checked = false;
      }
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
