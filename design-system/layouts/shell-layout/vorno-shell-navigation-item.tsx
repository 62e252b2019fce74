import { Component, Element, Host, Prop } from '@stencil/core';
import { clickByEnter } from '../../foundation/dom/click-by-enter';
import { joinClassNames } from '../../foundation/join-class-names';
import { IconSize, slottedIcons } from '../../foundation/viewport/icon-size';

/**
 * An entry of a shell's navigation; in the narrow sidebar, only its icon. Where its click leads is up to the caller.
 *
 * @slot icon
 */
@Component({ tag: 'vorno-shell-navigation-item', styleUrl: 'vorno-shell-navigation-item.css', shadow: true })
export class VornoShellNavigationItem {
  @Element() private readonly host!: HTMLVornoShellNavigationItemElement;

  /** Leads to the page that shows. */
  @Prop() readonly active?: boolean;
  /** Such as a count. */
  @Prop() readonly badgeLabel?: string;
  @Prop() readonly label?: string;

  private readonly iconSize = new IconSize(() => slottedIcons(this.host, 'icon'));

  connectedCallback() {
    this.iconSize.follow();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    return (
      <Host
        aria-current={this.active ? 'page' : undefined}
        class={joinClassNames('shell-navigation-item', { 'shell-navigation-item--active': this.active })}
        onKeyDown={clickByEnter}
        role="link"
        tabindex={0}
      >
        <div class="entry">
          <span class="icon">
            <slot name="icon" onSlotchange={this.iconSize.apply} />
          </span>
          <span class="label" dir="auto">
            {this.label}
          </span>
          {this.badgeLabel && (
            <vorno-badge aria-label={this.badgeLabel} class="badge" label={this.badgeLabel} size="s" />
          )}
        </div>
      </Host>
    );
  }
}
