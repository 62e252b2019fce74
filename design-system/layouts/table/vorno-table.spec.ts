import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';

const repeat = (count: number, markup: string) => markup.repeat(count);
const row = (cells: number) =>
  `<vorno-table-row>${repeat(cells, '<vorno-table-cell>text</vorno-table-cell>')}</vorno-table-row>`;
const column = (attributes = '') =>
  `<vorno-table-column ${attributes} min-width="300px">Head</vorno-table-column>`;

const table = (columns: string, rows: string) =>
  `<vorno-table><div slot="columns">${columns}</div><div slot="rows">${rows}</div></vorno-table>`;
const show = (columns: string, rows: string) => render<HTMLVornoTableElement>(table(columns, rows));

/** How each of the columns, or of the cells in the first row, stands. */
const places = (selector: string) =>
  [...document.querySelectorAll(selector)].map((part) => {
    const { position, left, right } = getComputedStyle(part);
    const edges = [left !== 'auto' && `left ${left}`, right !== 'auto' && `right ${right}`];
    return position === 'sticky'
      ? [...edges, /shadow-\w+/.exec(part.className)?.[0]].filter(Boolean).join(' ')
      : '';
  });
const FIRST_CELLS = 'vorno-table-row:first-child vorno-table-cell';
const lefts = (selector: string) =>
  [...document.querySelectorAll(selector)].map((part) => Math.round(part.getBoundingClientRect().left));

it('pins sticky columns to their edges with a shadow on the innermost, and none on a phone', async () => {
  await page.viewport(1000, 600);
  const sticky = column('sticky');
  await show(sticky + sticky + column() + sticky + sticky, row(5));
  const pinned = ['left 0px', 'left 300px shadow-right', '', 'right 300px shadow-left', 'right 0px'];
  await expect.poll(() => places(FIRST_CELLS)).toEqual(pinned);
  expect(places('vorno-table-column')).toEqual(pinned);

  for (const cell of document.querySelectorAll<HTMLElement>(FIRST_CELLS)) {
    cell.style.cssText = 'color: red';
  }
  await expect.poll(() => places(FIRST_CELLS)).toEqual(pinned);

  await page.viewport(700, 600);
  await expect.poll(() => places(FIRST_CELLS)).toEqual(['', '', '', '', '']);
  expect(places('vorno-table-column')).toEqual(['', '', '', '', '']);
});

it('read from right to left, begins at the right', async () => {
  await page.viewport(1000, 600);
  await render(`<div dir="rtl">${table(column('sticky') + repeat(4, column()), row(5))}</div>`);
  await expect.poll(() => places(FIRST_CELLS)[0]).toBe('right 0px shadow-right');
  const container = document.querySelector('vorno-table')!.shadowRoot!.querySelector('.table__container')!;
  container.scrollTo(-200, 0);
  await expect.poll(() => lefts('vorno-table-column')[0]).toBe(700);
  await expect
    .poll(() => getComputedStyle(document.querySelector(FIRST_CELLS)!).boxShadow)
    .toContain(' -4px ');
});

it('scrolls when its page gives it less height than its rows need', async () => {
  const element = await show(column(), repeat(30, row(1)));
  const frame = document.createElement('div');
  element.replaceWith(frame);
  frame.append(element);
  for (const [limit = '', frameStyle = ''] of [
    ['height: 200px'],
    ['max-height: 200px'],
    ['flex: 1', 'display: flex; flex-direction: column; height: 200px'],
  ]) {
    element.style.cssText = limit;
    frame.style.cssText = frameStyle;
    expect(element.shadowRoot!.querySelector('.table__container')!.clientHeight).toBe(200);
  }
});

it('keeps cells below their columns, also when a column comes later and its cells have not come yet', async () => {
  const table = await show(column() + column(), row(2) + row(2));
  table.querySelector('[slot="columns"]')!.insertAdjacentHTML('beforeend', column());
  await expect.poll(() => lefts('vorno-table-row:last-child vorno-table-cell').length).toBe(2);
  await expect
    .poll(() => lefts('vorno-table-row:last-child vorno-table-cell'))
    .toEqual(lefts('vorno-table-column').slice(0, 2));
});

it('gives long texts no more room than their column may have, and all columns less once the widest row has gone', async () => {
  await page.viewport(800, 600);
  const wide = row(3).replace('text', 'A text that wants far more room than there is. '.repeat(9));
  const heads = (attributes: string) =>
    `<vorno-table-column ${attributes}>Head</vorno-table-column><vorno-table-column width="2rem">Long head</vorno-table-column><vorno-table-column>Head</vorno-table-column>`;
  const width = () => document.querySelector('[slot="columns"]')!.clientWidth;
  for (const attributes of ['width="12rem"', 'max-width="12rem"']) {
    await show(heads(attributes), wide);
    await expect.poll(() => lefts('vorno-table-cell')).toEqual(lefts('vorno-table-column'));
    expect(width()).toBe(800);
  }

  const table = await show(heads(''), wide + row(3));
  await expect.poll(width).toBeGreaterThan(800);
  table.querySelector('vorno-table-row')!.remove();
  await expect.poll(width).toBe(800);
});

it('has room for its texts also in a stack, far down the page', async () => {
  await page.viewport(800, 600);
  const wide = row(2).replace('text', 'A text that wants far more room than there is. '.repeat(9));
  const stack = await render(
    `<vorno-stack style="margin-top: 9000px">${table(column() + column(), wide)}</vorno-stack>`,
  );
  await expect.poll(() => stack.querySelector('vorno-table-column')!.offsetWidth).toBeGreaterThan(800);
  expect(stack.querySelector('vorno-table')!.offsetWidth).toBe(800);
});

it('is laid out for its full size in a dialog that grows into view', async () => {
  const dialog = await render<HTMLElement>(
    `<div style="display: none; width: 600px; transform: scale(0)">${table(column() + column(), row(2))}</div>`,
  );
  const cells = [...dialog.querySelectorAll<HTMLElement>('vorno-table-cell')];
  await expect.poll(() => cells[0]!.style.flex).not.toBe('');
  dialog.style.display = 'block';
  await expect.poll(() => cells.map(({ offsetWidth }) => offsetWidth)).toEqual([300, 300]);
});

it('lays out rows that have come while it was on no page', async () => {
  const table = await show(column() + column(), row(2));
  const flex = (nth: string) =>
    table.querySelector<HTMLElement>(`vorno-table-row:${nth}-child > *`)!.style.flex;
  await expect.poll(() => flex('first')).not.toBe('');
  table.remove();
  table.querySelector('[slot="rows"]')!.insertAdjacentHTML('beforeend', row(2));
  document.body.append(table);
  await expect.poll(() => flex('last')).toBe(flex('first'));
});

it('keeps the width of its columns when rows come while the widest is out of view', async () => {
  await page.viewport(800, 600);
  const wide = row(2).replace('text', 'A text that wants far more room than there is. '.repeat(9));
  const table = await show(column() + column(), wide + repeat(700, row(2)));
  const width = () => table.querySelector('vorno-table-column')!.offsetWidth;
  await expect.poll(width).toBeGreaterThan(800);
  const before = width();
  scrollTo(0, 1e6);
  const first = table.querySelector('vorno-table-cell')!;
  await expect.poll(() => first.checkVisibility({ contentVisibilityAuto: true })).toBe(false);
  table.querySelector('[slot="rows"]')!.insertAdjacentHTML('beforeend', row(2));
  await expect
    .poll(() => table.querySelector<HTMLElement>('vorno-table-row:last-child > *')!.style.flex)
    .not.toBe('');
  expect(width()).toBe(before);
});

it('follows the window when rows have left the view', async () => {
  await page.viewport(1500, 600);
  const table = await show(column() + column(), repeat(700, row(2)));
  const width = () => table.querySelector('vorno-table-column')!.offsetWidth;
  await expect.poll(width).toBeGreaterThan(700);
  scrollTo(0, 1e6);
  const first = table.querySelector('vorno-table-cell')!;
  await expect.poll(() => first.checkVisibility({ contentVisibilityAuto: true })).toBe(false);
  await page.viewport(800, 600);
  await expect.poll(width).toBeLessThan(401);
});

it('says that it is empty until rows come', async () => {
  const table = await show(column() + column(), '');
  const empty = page.getByRole('cell', { name: 'No results found.' });
  await expect.element(empty).toBeVisible();
  expect(table.shadowRoot!.querySelector('[role="cell"]')!.ariaColSpan).toBe('2');
  table.querySelector('[slot="rows"]')!.insertAdjacentHTML('beforeend', row(2));
  await expect.element(empty).not.toBeInTheDocument();
});
