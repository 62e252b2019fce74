const TAG = 'vorno-table-cell';

/**
 * What a row has to say in one column. Its row draws it: with a shadow root and a life cycle of their own, the cells of ten
 * thousand rows would keep the page busy for many seconds.
 */
class TableCell extends HTMLElement {
  connectedCallback() {
    this.setAttribute('role', 'cell');
    this.classList.add('table-cell');
  }
}

export function defineTableCell(): void {
  if (!customElements.get(TAG)) {
    customElements.define(TAG, TableCell);
  }
}
