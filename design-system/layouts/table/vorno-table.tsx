import { Component, Element, Listen, Prop, State } from '@stencil/core';
import { debounce } from '../../foundation/debounce';
import { joinClassNames } from '../../foundation/join-class-names';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';

/** What a column hands on to its cells. */
interface ColumnLayout {
  flex: string;
  left: string;
  right: string;
  position: string;
  zIndex: string;
  shadow?: 'left' | 'right';
}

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

  /** Unknown until the columns have their places. */
  @State() private empty?: boolean;
  @State() private scrolledState = { isScrollable: false, isScrolled: false, isScrolledToEnd: false };

  private container!: HTMLElement;
  private table!: HTMLElement;
  /** How the cells stand: to tell thousands of them what they know takes longer than everything else. */
  private readonly placedCells = new WeakMap<Element, ColumnLayout>();

  private readonly requestLayout = debounce(() => {
    if (this.host.isConnected) {
      this.updateLayout();
      this.updateScrolledState();
      this.updateEmptyState();
    }
  }, 100);

  private readonly contentObserver = new MutationObserver(() => {
    if (this.empty !== undefined) {
      this.updateEmptyState();
    }
    void this.requestLayout();
  });
  /** Also notices a table that had no width yet, in a panel that was hidden. */
  private readonly sizeObserver = new ResizeObserver(() => void this.requestLayout());

  connectedCallback() {
    this.contentObserver.observe(this.host, { childList: true, subtree: true });
    this.sizeObserver.observe(this.host);
  }

  componentDidLoad() {
    this.updateScrolledState();
  }

  componentDidRender() {
    void this.requestLayout();
  }

  disconnectedCallback() {
    this.contentObserver.disconnect();
    this.sizeObserver.disconnect();
  }

  @Listen('resize', { target: 'window' })
  onWindowResize() {
    void this.requestLayout();
  }

  render() {
    const { isScrollable, isScrolled, isScrolledToEnd } = this.scrolledState;
    return (
      <div
        class={joinClassNames('table__container', {
          'table__container--scrollable': isScrollable,
          'table__container--scrolled': isScrolled,
          'table__container--scrolled-to-end': isScrolledToEnd,
        })}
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
                <div aria-colspan={this.own('vorno-table-column').length} role="cell">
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

  /** Without those of a table in a cell. */
  private own<Tag extends 'vorno-table-column' | 'vorno-table-cell'>(tag: Tag) {
    return [...this.host.querySelectorAll(tag)].filter((part) => part.closest('vorno-table') === this.host);
  }

  /** First everything takes the size that it wants, then the cells take that of their columns. */
  private updateLayout() {
    const columns = this.own('vorno-table-column');
    const cells = this.own('vorno-table-cell');
    this.table.style.width = '';
    for (const { style } of cells) {
      style.flex = '';
    }
    for (const { style } of columns) {
      style.position = '';
    }
    // Cells that come into view later must not make the table wider than its columns are.
    const { width } = this.table.getBoundingClientRect();
    const layouts = this.layOutColumns(columns);
    this.table.style.width = `${width}px`;
    this.layOutCells(cells, layouts);
  }

  private layOutColumns(columns: HTMLVornoTableColumnElement[]): ColumnLayout[] {
    const isMobile = isMobileViewport();
    const { clientWidth } = this.container;
    const start = this.table.getBoundingClientRect().left;
    const boxes = columns.map((column) => column.getBoundingClientRect());

    const layouts = columns.map((column, index): ColumnLayout => {
      const { left, right, width } = boxes[index]!;
      const layout = {
        flex: `0 0 ${column.width ?? `${width}px`}`,
        left: '',
        right: '',
        position: '',
        zIndex: '',
      };
      if (isMobile) {
        return layout;
      }
      const isLeft = index <= Math.floor(columns.length / 2);
      const isNextSticky = !!columns[index + 1]?.sticky;
      layout.zIndex = isLeft && isNextSticky ? '1' : '';
      if (!column.sticky) {
        return layout;
      }
      layout.position = 'sticky';
      if (isLeft) {
        layout.left = `${left - start}px`;
        return { ...layout, shadow: isNextSticky ? undefined : 'right' };
      }
      // Beside the sticky ones behind it, not on top of them.
      const behind = boxes.reduce(
        (sum, box, other) => (other > index && columns[other]?.sticky ? sum + box.width : sum),
        0,
      );
      layout.right = `${Math.max(clientWidth - (right - start), behind)}px`;
      return { ...layout, shadow: columns[index - 1]?.sticky ? undefined : 'left' };
    });

    columns.forEach((column, index) => {
      const layout = layouts[index]!;
      // A column that isn't sticky only lifts its cells.
      place(column, 'table-column', column.sticky ? layout : { ...layout, zIndex: '' });
    });
    return layouts;
  }

  private layOutCells(cells: HTMLVornoTableCellElement[], layouts: ColumnLayout[]) {
    let row: Element | null = null;
    let index = 0;
    for (const cell of cells) {
      const parent = cell.closest('vorno-table-row');
      index = parent === row ? index + 1 : 0;
      row = parent;
      const layout = layouts[index];
      if (layout) {
        cell.style.flex = layout.flex;
        place(cell, 'table-cell', layout, this.placedCells.get(cell));
        this.placedCells.set(cell, layout);
      }
    }
  }

  private readonly updateScrolledState = () => {
    const { clientWidth, scrollLeft, scrollWidth } = this.container;
    const isWide = !isMobileViewport();
    const hasMore = scrollWidth > clientWidth;
    // Then it can be scrolled by keys.
    if (hasMore) {
      this.container.tabIndex = 0;
    } else {
      this.container.removeAttribute('tabindex');
    }
    const state = {
      isScrollable: isWide && hasMore,
      isScrolled: isWide && scrollLeft > 0,
      isScrolledToEnd: isWide && Math.ceil(clientWidth + scrollLeft) >= Math.floor(scrollWidth),
    };
    if (JSON.stringify(state) !== JSON.stringify(this.scrolledState)) {
      this.scrolledState = state;
    }
  };

  private updateEmptyState() {
    this.empty = !this.host.querySelector(':scope > [slot="rows"]')?.firstElementChild;
  }
}

function place(element: HTMLElement, name: string, layout: ColumnLayout, before?: ColumnLayout) {
  for (const property of ['left', 'right', 'position', 'zIndex'] as const) {
    if (before?.[property] !== layout[property]) {
      element.style[property] = layout[property];
    }
  }
  if (!before || before.shadow !== layout.shadow) {
    element.classList.toggle(`${name}--has-shadow-left`, layout.shadow === 'left');
    element.classList.toggle(`${name}--has-shadow-right`, layout.shadow === 'right');
  }
}
