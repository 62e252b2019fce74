import { Component, Prop } from '@stencil/core';

/**
 * Actions of a menu under a heading.
 *
 * @slot - The items.
 */
@Component({ tag: 'vorno-action-list-section', styleUrl: '../list-section/list-section.css', shadow: true })
export class VornoActionListSection {
  @Prop() readonly label?: string;

  render() {
    return (
      <div aria-labelledby="label" role="group">
        <span class="section__label" dir="auto" id="label" part="action-list-section__label">
          {this.label}
        </span>
        <div>
          <slot />
        </div>
      </div>
    );
  }
}
