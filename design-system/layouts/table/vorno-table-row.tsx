import { Component, Host, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { defineTableCell } from './table-cell';

defineTableCell();

/**
 * One row of a table.
 *
 * @slot - A `vorno-table-cell` for each column, in their order.
 */
@Component({ tag: 'vorno-table-row', styleUrl: 'vorno-table-row.css', shadow: true })
export class VornoTableRow {
  @Prop() readonly highlighted?: boolean;
  /** Its number among all rows, for assistive technology, when the table holds only some of them. */
  @Prop() readonly index?: number;

  render() {
    return (
      <Host
        aria-rowindex={this.index}
        class={joinClassNames('table-row', { 'table-row--highlighted': this.highlighted })}
        role="row"
      >
        <slot />
      </Host>
    );
  }
}
