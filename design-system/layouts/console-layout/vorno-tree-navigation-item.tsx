import { Component, Element, forceUpdate, Host, Prop } from '@stencil/core';
import { clickByEnter } from '../../foundation/dom/click-by-enter';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';

/** An entry of a console's navigation. Where its click leads is up to the caller. */
@Component({ tag: 'vorno-tree-navigation-item', styleUrl: 'vorno-tree-navigation-item.css', shadow: true })
export class VornoTreeNavigationItem {
  @Element() private readonly host!: HTMLVornoTreeNavigationItemElement;

  /** Leads to the page that shows. */
  @Prop() readonly active?: boolean;
  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly label?: string;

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
