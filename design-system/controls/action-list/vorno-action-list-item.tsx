import { Component, Element, forceUpdate, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/** One action of a menu. Its click arrives at the element. */
@Component({ tag: 'vorno-action-list-item', styleUrl: 'vorno-action-list-item.css', shadow: true })
export class VornoActionListItem {
  @Element() private readonly host!: HTMLVornoActionListItemElement;

  @Prop() readonly description?: string;
  @Prop() readonly disabled?: boolean;
  /** The markup of an icon element, or of a spinner. */
  @Prop() readonly icon?: string;
  @Prop() readonly intent: 'default' | 'critical' = 'default';
  @Prop() readonly label?: string;
  @Prop() readonly size: 'm' | 'l' = 'm';
  /** Markup after the label. */
  @Prop() readonly suffix?: string;

  private readonly iconSize = new IconSize(() =>
    ['.item__icon', '.item__suffix'].map(
      (box) => this.host.shadowRoot?.querySelector(box)?.firstElementChild,
    ),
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
    const clean = (markup: string) => cleanMarkup(markup, () => forceUpdate(this.host));
    return (
      <button
        class={joinClassNames('item', `item--intent-${this.intent}`, `item--size-${this.size}`)}
        disabled={this.disabled}
        part="action-list-item"
        role="menuitem"
        tabindex={-1}
        type="button"
      >
        {this.icon && <span class="item__icon" innerHTML={clean(this.icon)} />}
        <span class="item__texts">
          <span class="item__label" dir="auto">
            {this.label}
          </span>
          {this.description && (
            <span class="item__description" dir="auto">
              {this.description}
            </span>
          )}
        </span>
        {this.suffix && !this.disabled && <span class="item__suffix" innerHTML={clean(this.suffix)} />}
      </button>
    );
  }
}
