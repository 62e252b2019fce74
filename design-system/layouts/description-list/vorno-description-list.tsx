import { Component } from '@stencil/core';

/**
 * Terms and what they stand for, side by side where there is room.
 *
 * @slot - Items.
 */
@Component({ tag: 'vorno-description-list', styleUrl: 'vorno-description-list.css', shadow: true })
export class VornoDescriptionList {
  render() {
    return (
      // The items stand in elements of their own, which only a list may hold.
      <dl role="list">
        <slot />
      </dl>
    );
  }
}
