/*
 * Wraps slotted lists for styling and warns on the console about other elements among them.
 */
import { Component, Element } from '@stencil/core';

/**
 * Gives lists their bullets and numbers.
 *
 * @slot - `ul` and `ol` elements.
 */
@Component({ tag: 'vorno-list', styleUrl: 'vorno-list.css', shadow: false })
export class VornoList {
  @Element() private readonly host!: HTMLVornoListElement;

  componentDidRender() {
    // Matches elements only, so bare text goes unnoticed, and one warning covers however many
    // wrong children there are.
    const content = this.host.querySelectorAll(':scope > .vorno-list > *');
    if ([...content].some(({ localName }) => localName !== 'ul' && localName !== 'ol')) {
      console.warn('[VornoList] Only ul and ol elements are allowed as direct children of <vorno-list />.');
    }
  }

  render() {
    return (
      <div class="vorno-list">
        <slot />
      </div>
    );
  }
}
