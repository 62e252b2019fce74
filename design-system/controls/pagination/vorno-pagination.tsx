import { Component, Event, type EventEmitter, Prop } from '@stencil/core';

/** Leads through numbered pages. It only asks for a page: its caller sets `page`. */
@Component({ tag: 'vorno-pagination', styleUrl: 'vorno-pagination.css', shadow: true })
export class VornoPagination {
  @Prop() readonly accessibleNextButtonLabel: string = 'Next page';
  @Prop() readonly accessiblePrevButtonLabel: string = 'Previous page';
  @Prop() readonly label?: string;
  @Prop() readonly nextButtonLabel: string = 'Next';
  /** From 1 on. */
  @Prop() readonly page!: number;
  /** Between the page and how many there are. */
  @Prop() readonly pageLabel: string = 'out of';
  @Prop() readonly pages!: number;
  @Prop() readonly pageSelectLabel: string = 'Select a page';
  @Prop() readonly prevButtonLabel: string = 'Prev';
  /** `simple` shows two buttons alone, `advanced` lets one choose a page. */
  @Prop() readonly variant: 'default' | 'simple' | 'advanced' = 'default';

  @Event() setPage!: EventEmitter<number>;

  private select?: HTMLSelectElement;

  componentDidRender() {
    if (this.select) {
      // None is chosen when there are fewer pages by now: the browser would show the first, which one could not choose then.
      this.select.selectedIndex = this.page - 1;
    }
  }

  render() {
    const { page, pages } = this;
    const hideLabel = this.variant !== 'advanced';
    return (
      <nav aria-label={this.label}>
        <ul class={`pagination pagination--variant-${this.variant}`} part="pagination__list">
          <li>
            <vorno-button
              disabled={page <= 1}
              hideLabel={hideLabel}
              icon="<vorno-icon-chevron-left></vorno-icon-chevron-left>"
              intent="primary"
              label={this.prevButtonLabel}
              onClick={() => this.ask(Math.max(page - 1, 1))}
              vornoAriaLabel={this.accessiblePrevButtonLabel}
            />
          </li>
          <li class="pagination__position">{this.position()}</li>
          <li>
            <vorno-button
              disabled={page >= pages}
              hideLabel={hideLabel}
              icon="<vorno-icon-chevron-right></vorno-icon-chevron-right>"
              iconPosition="end"
              intent="primary"
              label={this.nextButtonLabel}
              onClick={() => this.ask(Math.min(page + 1, pages))}
              vornoAriaLabel={this.accessibleNextButtonLabel}
            />
          </li>
        </ul>
      </nav>
    );
  }

  private position() {
    const { page, pages, pageLabel, variant } = this;
    if (variant === 'advanced') {
      return [
        <span aria-current="page" class="pagination__select">
          <select
            aria-label={this.pageSelectLabel}
            onChange={(event) => this.ask(Number((event.target as HTMLSelectElement).value))}
            ref={(select) => (this.select = select)}
          >
            {Array.from({ length: pages }, (_, index) => (
              <option value={`${index + 1}`}>{index + 1}</option>
            ))}
          </select>
          <vorno-icon-expand-more aria-hidden="true" size={16} />
        </span>,
        <span aria-hidden="true">
          {pageLabel} {pages}
        </span>,
      ];
    }
    const position = (
      <span aria-current="page">
        {page} {pageLabel} {pages}
      </span>
    );
    return variant === 'simple' ? <vorno-visually-hidden>{position}</vorno-visually-hidden> : position;
  }

  private ask(page: number) {
    if (page !== this.page) {
      this.setPage.emit(page);
    }
  }
}
