import { Component, Host } from '@stencil/core';

/** A line between parts of a menu. */
@Component({ tag: 'vorno-separator', styleUrl: 'vorno-separator.css', shadow: true })
export class VornoSeparator {
  render() {
    return (
      <Host class="separator" role="separator">
        <div />
      </Host>
    );
  }
}
