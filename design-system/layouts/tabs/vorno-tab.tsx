import { Component, Host, Prop } from '@stencil/core';

/**
 * One panel of tabs. It shows while its tab is the active one.
 *
 * @slot - The content of the panel.
 */
@Component({ tag: 'vorno-tab', styleUrl: 'vorno-tab.css', shadow: true })
export class VornoTab {
  /** Set by the tabs. */
  @Prop({ reflect: true }) readonly active?: boolean;
  /** The text of the panel's tab. */
  @Prop({ reflect: true }) readonly label?: string;
  /** The id of the panel, unique on the page. */
  @Prop() readonly tabId?: string;

  render() {
    return (
      <Host
        aria-labelledby={`tab-${this.tabId}`}
        id={this.tabId}
        role="tabpanel"
        tabindex={this.active ? 0 : -1}
      >
        <slot />
      </Host>
    );
  }
}
