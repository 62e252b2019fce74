import { Component, Element, Prop } from '@stencil/core';
import { IconSize } from '../../foundation/viewport/icon-size';

/** What is wrong with one thing, beside or below it. Whoever wants it read out puts it into a live region. */
@Component({ tag: 'vorno-inline-error', styleUrl: 'vorno-inline-error.css', shadow: true })
export class VornoInlineError {
  @Element() private readonly host!: HTMLVornoInlineErrorElement;

  @Prop() readonly message?: string;
  @Prop() readonly size: 'm' | 's' = 'm';

  private readonly iconSize = new IconSize(
    () => this.host.shadowRoot?.querySelector('vorno-icon-error'),
    () => (this.size === 's' ? 16 : undefined),
  );

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidLoad() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    return (
      <span class={`inline-error inline-error--size-${this.size}`} part="inline-error">
        <span class="inline-error__icon">
          <vorno-icon-error />
        </span>
        <span>{this.message}</span>
      </span>
    );
  }
}
