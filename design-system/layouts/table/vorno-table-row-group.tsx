import { Component, Element, Host, Prop } from '@stencil/core';

/**
 * Rows of a table under a heading.
 *
 * @slot - The rows.
 */
@Component({ tag: 'vorno-table-row-group', styleUrl: 'vorno-table-row-group.css', shadow: true })
export class VornoTableRowGroup {
  @Element() private readonly host!: HTMLVornoTableRowGroupElement;

  @Prop() readonly label?: string;

  render() {
    return (
      <Host class="table-row-group" role="rowgroup">
        <div class="table-row-group__header-row" role="row">
          <span aria-rowspan={this.host.querySelectorAll('vorno-table-row').length} role="rowheader">
            {this.label}
          </span>
        </div>
        <slot />
      </Host>
    );
  }
}
