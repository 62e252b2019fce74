import { Component, Prop } from '@stencil/core';

/**
 * Choices of an option list under a heading.
 *
 * @slot - The items.
 */
@Component({ tag: 'vorno-option-list-section', styleUrl: '../list-section/list-section.css', shadow: true })
export class VornoOptionListSection {
  @Prop() readonly label?: string;

  render() {
    return (
      <div aria-labelledby="label" role="group">
        <span class="section__label" dir="auto" id="label" part="option-list-section__label">
          {this.label}
        </span>
        <div>
          <slot />
        </div>
      </div>
    );
  }
}
