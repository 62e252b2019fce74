import { Component, Element, forceUpdate, Host, Prop } from '@stencil/core';
import { clickByEnter } from '../../foundation/dom/click-by-enter';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/** An entry of a console's navigation. Where its click leads is up to the caller. */
@Component({ tag: 'vorno-tree-navigation-item', styleUrl: 'vorno-tree-navigation-item.css', shadow: true })
export class VornoTreeNavigationItem {
  @Element() private readonly host!: HTMLVornoTreeNavigationItemElement;

  /** Leads to the page that shows. */
  @Prop() readonly active?: boolean;
  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly label?: string;

  private readonly iconSize = new IconSize(
    () => this.host.shadowRoot?.querySelector('.icon')?.firstElementChild,
  );

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidRender() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    const { active, icon } = this;
    return (
      <Host
        aria-current={active ? 'page' : undefined}
        class={joinClassNames('tree-navigation-item', {
          'tree-navigation-item--active': active,
          'tree-navigation-item--has-icon': icon,
        })}
        onKeyDown={clickByEnter}
        role="link"
        tabindex={0}
      >
        {icon && <span class="icon" innerHTML={cleanMarkup(icon, () => forceUpdate(this.host))} />}
        <span class="label" dir="auto">
          {this.label}
        </span>
      </Host>
    );
  }
}
