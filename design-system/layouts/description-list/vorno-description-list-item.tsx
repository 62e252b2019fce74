import { Component, Host, Prop } from '@stencil/core';

/**
 * One term.
 *
 * @slot - What it stands for.
 */
@Component({
  tag: 'vorno-description-list-item',
  styleUrl: 'vorno-description-list-item.css',
  shadow: true,
})
export class VornoDescriptionListItem {
  /** `vertical` keeps the term above at every width. */
  @Prop() readonly orientation: 'horizontal' | 'vertical' = 'horizontal';
  @Prop() readonly term?: string;

  render() {
    return (
      <Host role="listitem">
        <div class={`item item--orientation-${this.orientation}`} part="description-list-item">
          <dt dir="auto" part="description-list-item__term" role="term">
            {this.term}
          </dt>
          <dd dir="auto" role="definition">
            <slot />
          </dd>
        </div>
      </Host>
    );
  }
}
