import { Component, Host, Prop } from '@stencil/core';

/**
 * The head of a column. Whoever sorts the rows puts a button into it, which keys can press as well.
 *
 * @slot - The heading.
 */
@Component({ tag: 'vorno-table-column', styleUrl: 'vorno-table-column.css', shadow: true })
export class VornoTableColumn {
  /** Any CSS length, like the other widths. */
  @Prop() readonly maxWidth?: string;
  @Prop() readonly minWidth: string = 'fit-content';
  /** `ascending`, `descending` or another value of `aria-sort`. */
  @Prop() readonly sort?: string;
  /** Keeps room for the arrow of `sort`. */
  @Prop() readonly sortable?: boolean;
  /** Stays at its edge of the table while the others scroll. */
  @Prop() readonly sticky?: boolean;
  @Prop() readonly width?: string;

  render() {
    const { maxWidth, minWidth, width } = this;
    return (
      <Host
        aria-sort={this.sort}
        class="table-column"
        role="columnheader"
        style={{ flex: width ? `0 0 ${width}` : '1 1 0', maxWidth, minWidth }}
      >
        <span class="content">
          <slot />
        </span>
        {this.sortable && <span class="sort">{this.arrow()}</span>}
      </Host>
    );
  }

  private arrow() {
    switch (this.sort) {
      case 'ascending':
        return <vorno-icon-arrow-upward aria-hidden="true" size={20} />;
      case 'descending':
        return <vorno-icon-arrow-downward aria-hidden="true" size={20} />;
      case undefined:
        return ' ';
      default:
        return null;
    }
  }
}
