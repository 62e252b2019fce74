import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { render } from '../../testing/render';

const item = (label: string, attributes = '') =>
  `<vorno-resource-list-item label="${label}" ${attributes}></vorno-resource-list-item>`;
const focused = () => getDeepActiveElement()?.querySelector('#label')?.textContent;
const press = async (...keys: string[]) => {
  const visited = [];
  for (const key of keys) {
    await userEvent.keyboard(`{${key}}`);
    visited.push(focused());
  }
  return visited.join('');
};

it('is one stop of the Tab key, and walked by arrows in a circle past what is disabled', async () => {
  const list = await render(`
    <vorno-resource-list>
      ${item('a', 'disabled')}
      <div>${item('b')}<vorno-resource-list-file-item label="c"></vorno-resource-list-file-item></div>
      ${item('d', 'disabled href="#d"')}
    </vorno-resource-list>`);
  const tabStops = () =>
    [...list.querySelectorAll<HTMLElement>('[label]')].filter((row) =>
      row.shadowRoot!.querySelector('[tabindex="0"]:not(:disabled)'),
    ).length;
  await expect.poll(tabStops).toBe(1);
  expect(await press('Tab', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'Home', 'End')).toBe('bcdbdbd');
  expect(await press('Tab')).toBe('');

  list.querySelector('[label="d"]')!.remove();
  list.insertAdjacentHTML('afterbegin', item('e', 'disabled'));
  await expect.poll(tabStops).toBe(1);
  expect(await press('Tab', 'ArrowDown')).toBe('cb');
});

it('leaves the keys of a menu that stands among its items to the menu', async () => {
  await render(`
    <vorno-resource-list>
      ${item('a', 'menu-trigger-id="menu"')}
      <vorno-popover label="Menu" trigger="menu">
        <vorno-action-list>
          <vorno-action-list-item label="Rename"></vorno-action-list-item>
          <vorno-action-list-item label="Delete"></vorno-action-list-item>
        </vorno-action-list>
      </vorno-popover>
      ${item('b')}
    </vorno-resource-list>`);
  const entry = () => document.activeElement?.getAttribute('label');
  await userEvent.click(page.getByRole('button', { name: 'Options' }));
  await expect.poll(entry).toBe('Rename');
  await userEvent.keyboard('{ArrowDown}');
  expect(entry()).toBe('Delete');
});

it.each(['disabled', 'hidden'] as const)(
  'stays in reach when the item that Tab leads to is %s',
  async (state) => {
    const list = await render(`<vorno-resource-list>${item('a')}${item('b')}</vorno-resource-list>`);
    expect(await press('Tab')).toBe('a');
    const [a, b] = list.querySelectorAll('vorno-resource-list-item');
    a![state] = true;
    const stop = () => b!.shadowRoot!.querySelector('button')!.tabIndex;
    await expect.poll(stop).toBe(0);
  },
);

it('checks selectable items, and none that are disabled', async () => {
  const list = await render(
    `<vorno-resource-list>${item('a', 'selectable')}${item('b', 'selectable checked disabled')}</vorno-resource-list>`,
  );
  const told: boolean[] = [];
  list.addEventListener('valueChange', (event) => told.push((event as CustomEvent<boolean>).detail));
  const [a, b] = ['a', 'b'].map((name) => page.getByRole('checkbox', { name }));
  await userEvent.click(a!);
  await userEvent.keyboard(' ');
  await userEvent.click(list.querySelector('[label="a"]')!, { position: { x: 24, y: 20 } });
  expect(told).toEqual([true, false, true]);
  await userEvent.click(b!, { force: true });
  expect(told.length).toBe(3);
  await expect.element(b!).toBeChecked();
});

it.each([
  ['error-message="Too large" loading removable description="2 MB"', 'Too large', 'vorno-button'],
  ['loading removable description="2 MB"', '2 MB', 'vorno-spinner'],
  ['removable description="2 MB"', '2 MB', 'vorno-button'],
  ['error-message="Too large" loading', 'Too large', undefined],
])('a file with %s says "%s" and ends with %s', async (attributes, text, end) => {
  const file = await render(`<vorno-resource-list-file-item ${attributes}></vorno-resource-list-file-item>`);
  const root = file.shadowRoot!;
  expect(root.querySelector('.row__end > *')?.localName).toBe(end);
  const error = root.querySelector('vorno-inline-error')?.message ?? '';
  expect(root.querySelector('.row__texts')!.textContent + error).toBe(text);
});
