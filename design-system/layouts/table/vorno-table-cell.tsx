import { Component, Host } from '@stencil/core';

/**
 * What a row has to say in one column.
 *
 * @slot - The content.
 */
@Component({ tag: 'vorno-table-cell', styleUrl: 'vorno-table-cell.css', shadow: true })
export class VornoTableCell {
  render() {
    return (
      <Host class="table-cell" role="cell">
        <slot />
      </Host>
    );
  }
}
