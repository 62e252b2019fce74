import { Component, Element, Listen, Prop, State } from '@stencil/core';
import { debounce } from '../../foundation/debounce';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';
import { edges, edgeOf, flexOf, type Placement, placementOf } from './column-placement';

const MOST_MEASURED = 100;

/**
 * Rows and columns. When they are wider than the table, they scroll; sticky columns stay at the edges.
 *
 * @slot columns - One element around the `vorno-table-column` elements.
 * @slot rows - One element around the rows, or groups of rows.
 */
@Component({ tag: 'vorno-table', styleUrl: 'vorno-table.css', shadow: true })
export class VornoTable {
  @Element() private readonly host!: HTMLVornoTableElement;

  /** Describes the table to assistive technology. */
  @Prop() readonly caption?: string;
  @Prop() readonly emptyStateLabel: string = 'No results found.';
  @Prop() readonly label?: string;

  @State() private empty = false;

  private container!: HTMLElement;
  private table!: HTMLElement;
  private placements: Placement[] = [];
  private readonly placed = new WeakMap<Element, Placement>();
  private hasNewContent = true;
  /** Of the widest row seen so far: the columns must not jump when it leaves the view, only when it leaves the table. */
  private rowsWidth = 0;
  private widestRow?: Element;
  private widths: number[] = [];

  private readonly requestLayout = debounce(() => {
    // Its observers may tell of rows before it is drawn.
    if (this.host.isConnected && this.table) {
      this.updateLayout();
      this.updateScrolledState();
      this.updateEmptyState();
    }
  }, 100);

  private readonly contentObserver = new MutationObserver(() => {
    this.hasNewContent = true;
    if (this.empty) {
      this.updateEmptyState();
    }
    void this.requestLayout();
  });
  /** A page that writes the `style` of a cell as one text takes its place away with it. */
  private readonly styleObserver = new MutationObserver((changes) => {
    for (const { target } of changes) {
      const { localName, parentElement: row, style } = target as HTMLElement;
      if (localName === 'vorno-table-cell' && row && !style.flex && this.placed.delete(target as Element)) {
        this.placeCells([row]);
      }
    }
  });
  /** Notices a table that had no width yet, in a panel that was hidden, and columns whose text or font has changed. */
  private readonly sizeObserver = new ResizeObserver(() => {
    if (`${widthsOf(this.columns())}` !== `${this.widths}`) {
      void this.requestLayout();
    }
  });

  connectedCallback() {
    this.contentObserver.observe(this.host, { childList: true, subtree: true });
    this.styleObserver.observe(this.host, { attributeFilter: ['style'], subtree: true });
    this.sizeObserver.observe(this.host);
    if (this.table) {
      // While it was on no page, nobody has told of new rows.
      this.hasNewContent = true;
      void this.requestLayout();
    }
  }

  componentDidRender() {
    void this.requestLayout();
  }

  disconnectedCallback() {
    this.contentObserver.disconnect();
    this.styleObserver.disconnect();
    this.sizeObserver.disconnect();
  }

  @Listen('resize', { target: 'window' })
  onWindowResize() {
    void this.requestLayout();
  }

  render() {
    return (
      <div
        class="table__container"
        onScroll={this.updateScrolledState}
        ref={(container) => (this.container = container ?? this.container)}
      >
        <div
          aria-describedby={this.caption && 'caption'}
          aria-label={this.label}
          class="table"
          ref={(table) => (this.table = table ?? this.table)}
          role="table"
        >
          {this.caption && (
            <vorno-visually-hidden>
              <span id="caption">{this.caption}</span>
            </vorno-visually-hidden>
          )}
          <div class="table__header" role="rowgroup">
            <div role="row">
              <slot name="columns" />
            </div>
          </div>
          <div>
            <slot name="rows" />
            {this.empty && (
              <div class="table__empty-state" role="row">
                <div aria-colspan={this.columns().length} role="cell">
                  <vorno-text align="center" size="sm">
                    {this.emptyStateLabel}
                  </vorno-text>
                </div>
              </div>
            )}
          </div>
        </div>
      </div>
    );
  }

  private columns() {
    return [...this.host.querySelectorAll('vorno-table-column')].filter((column) => this.owns(column));
  }

  private rows() {
    return [...this.host.querySelectorAll('vorno-table-row')].filter((row) => this.owns(row));
  }

  /** Not what belongs to a table in a cell. */
  private owns(part: Element) {
    return part.closest('vorno-table') === this.host;
  }

  private updateLayout() {
    const columns = this.columns();
    const before = this.placements;
    this.placements = columns.map((_, index) => placementOf(columns, index, before[index]));
    const areColumnsNew =
      columns.length !== before.length ||
      this.placements.some((placement, index) => placement !== before[index]);
    if (areColumnsNew || !this.widestRow?.isConnected) {
      this.rowsWidth = 0;
    }
    const rows = this.hasNewContent || !this.rowsWidth ? this.rows() : [];
    this.hasNewContent = false;
    this.measureRows(rows, columns);
    this.passWidthsOn(columns);
    // Last: whatever is measured after it waits for all the cells.
    this.placeColumns(columns);
    this.placeCells(rows);
  }

  private passWidthsOn(columns: HTMLVornoTableColumnElement[]) {
    this.widths = widthsOf(columns);
    const offsets = edges(columns, this.widths, this.container.clientWidth);
    for (const [index, width] of this.widths.entries()) {
      this.setVariable(flexOf(index), `0 0 ${width}px`);
      this.setVariable(edgeOf(index), `${offsets[index]}px`);
    }
  }

  /** Each change makes the browser look at all rows again. */
  private setVariable(name: string, value: string) {
    if (this.table.style.getPropertyValue(name) !== value) {
      this.table.style.setProperty(name, value);
    }
  }

  /** How wide the rows in view would like to be, or the first ones of a table further down the page. */
  private measureRows(rows: readonly HTMLElement[], columns: readonly HTMLVornoTableColumnElement[]) {
    const inView = rows.filter((row) =>
      row.firstElementChild?.checkVisibility({ contentVisibilityAuto: true }),
    );
    const measured = (inView.length ? inView : rows).slice(0, MOST_MEASURED);
    const cells = measured.flatMap((row) =>
      [...cellsOf(row)].map(({ style }, index) => ({ before: style.flex, column: columns[index], style })),
    );
    for (const { column, style } of cells) {
      style.flex = column?.width ? `0 0 ${column.width}` : '';
      style.maxWidth = column?.maxWidth ?? '';
    }
    for (const { style } of measured) {
      // Of rows out of view, the browser knows only how wide they have been.
      [style.contentVisibility, style.minWidth, style.width] = ['visible', '0', 'max-content'];
    }
    for (const row of measured) {
      const width = widthOf(row);
      if (width > this.rowsWidth) {
        [this.rowsWidth, this.widestRow] = [width, row];
      }
    }
    for (const { style } of measured) {
      [style.contentVisibility, style.minWidth, style.width] = ['', '', ''];
    }
    for (const { before, style } of cells) {
      [style.flex, style.maxWidth] = [before, ''];
    }
    this.setVariable('--rows-width', `${this.rowsWidth}px`);
  }

  private placeColumns(columns: HTMLVornoTableColumnElement[]) {
    for (const [index, column] of columns.entries()) {
      this.sizeObserver.observe(column);
      // One that isn't sticky only lifts its cells.
      const placement = this.placements[index]!;
      this.place(column, 'table-column', column.sticky ? placement : { ...placement, zIndex: '' });
    }
  }

  private placeCells(rows: readonly HTMLElement[]) {
    for (const row of rows) {
      cellsOf(row).forEach((cell, index) => {
        const placement = this.placements[index];
        if (placement && this.placed.get(cell) !== placement) {
          cell.style.flex = `var(${flexOf(index)})`;
          this.place(cell, 'table-cell', placement);
        }
      });
    }
  }

  private place(part: HTMLElement, name: string, placement: Placement) {
    const before = this.placed.get(part);
    for (const property of ['insetInlineStart', 'insetInlineEnd', 'position', 'zIndex'] as const) {
      if ((before?.[property] ?? '') !== placement[property]) {
        part.style[property] = placement[property];
      }
    }
    if (before?.shadow !== placement.shadow) {
      part.classList.toggle(`${name}--has-shadow-left`, placement.shadow === 'left');
      part.classList.toggle(`${name}--has-shadow-right`, placement.shadow === 'right');
    }
    this.placed.set(part, placement);
  }

  private readonly updateScrolledState = () => {
    const { classList, clientWidth, scrollWidth } = this.container;
    // Negative from right to left.
    const scrollLeft = Math.abs(this.container.scrollLeft);
    const isWide = !isMobileViewport();
    const hasMore = scrollWidth > clientWidth;
    classList.toggle('table__container--scrollable', isWide && hasMore);
    classList.toggle('table__container--scrolled', isWide && scrollLeft > 0);
    classList.toggle(
      'table__container--scrolled-to-end',
      isWide && Math.ceil(clientWidth + scrollLeft) >= Math.floor(scrollWidth),
    );
    // Then it can be scrolled by keys.
    if (hasMore) {
      this.container.tabIndex = 0;
    } else {
      this.container.removeAttribute('tabindex');
    }
  };

  private updateEmptyState() {
    this.empty = !this.host.querySelector(':scope > [slot="rows"]')?.firstElementChild;
  }
}

const cellsOf = (row: Element) => row.querySelectorAll<HTMLElement>(':scope > vorno-table-cell');

/** With its fractions, and as it will be: a dialog that opens is still smaller than that on the screen. */
const widthOf = (part: Element) => parseFloat(getComputedStyle(part).width) || 0;

const widthsOf = (columns: readonly Element[]) => columns.map(widthOf);
