import { expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const item = (name: string, attributes = '') =>
  `<vorno-option-list-item label="${name}" value="${name}" ${attributes}></vorno-option-list-item>`;

async function show(attributes: string, content = 'abcde') {
  const list = await render<HTMLVornoOptionListElement>(
    `<vorno-option-list style="width: 300px" ${attributes}>${[...content].map((name) => item(name)).join('')}</vorno-option-list>`,
  );
  const told: unknown[] = [];
  list.addEventListener('valueChange', ({ detail }) => told.push(detail.join('')));
  list.addEventListener('itemDrop', ({ detail }) => told.push(detail));
  return { list, told };
}
const option = (list: Element, index: number) =>
  list.querySelectorAll<HTMLElement>('[role="option"]')[index]!;
const press = async (...keys: string[]) => {
  for (const key of keys) {
    await userEvent.keyboard(key);
  }
};

it('one is chosen by pointer and keys, and given back by the same', async () => {
  const { list, told } = await show('');
  await userEvent.click(option(list, 1));
  await userEvent.click(option(list, 1));
  await expect.poll(() => document.activeElement).toBe(option(list, 0));
  await press('{ArrowUp}', '{ArrowDown}', '{ArrowDown}', ' ', '{End}', '{ArrowDown}', '{Enter}');
  expect(told).toEqual(['b', '', 'c', 'e']);
  await expect.poll(() => option(list, 4).ariaSelected).toBe('true');
});

it('lets the keys in and out again on both sides', async () => {
  const { list } = await show('');
  list.insertAdjacentHTML('beforebegin', '<button>Before</button>');
  list.insertAdjacentHTML('afterend', '<button>After</button>');
  const visited = [];
  for (const key of [
    '{Tab}',
    '{Tab}',
    '{ArrowDown}',
    '{Tab}',
    '{Shift>}{Tab}{/Shift}',
    '{Shift>}{Tab}{/Shift}',
  ]) {
    await userEvent.keyboard(key);
    await expect.poll(() => document.activeElement?.role).not.toBe('listbox');
    visited.push(document.activeElement?.textContent);
  }
  expect(visited).toEqual(['Before', 'a', 'b', 'After', 'b', 'Before']);
});

it('several are kept in the order of their choice, or all taken at once', async () => {
  const { list, told } = await show('multi-select');
  await userEvent.click(option(list, 2));
  await userEvent.click(option(list, 0));
  await press('{Control>}a{/Control}', '{Control>}a{/Control}');
  expect(told).toEqual(['c', 'ca', 'abcde', '']);

  list.multiSelect = false;
  list.value = ['d', 'a'];
  await expect.poll(() => told.at(-1)).toBe('d');
});

it('an item that comes later knows the list', async () => {
  const { list } = await show('multi-select disabled');
  list.value = ['f'];
  list.insertAdjacentHTML('beforeend', item('f'));
  await expect.poll(() => option(list, 5)?.ariaDisabled).toBe('true');
  expect([option(list, 5).ariaSelected, !!option(list, 5).querySelector('vorno-icon-check-strong')]).toEqual([
    'true',
    true,
  ]);
});

it('by keys an item is grabbed, moved and put down, and each step is read out', async () => {
  const { list, told } = await show('multi-select allow-drag');
  const announced = () => list.querySelector('[role="alert"]')!.textContent;
  await expect.poll(() => list.querySelectorAll('button')).toHaveLength(5);
  list.querySelectorAll('button')[2]!.focus();
  await press(' ');
  await expect.poll(announced).toContain('Item grabbed.');
  await press('{ArrowDown}', '{ArrowDown}', '{ArrowDown}');
  await expect.poll(announced).toBe('Current position: 5');
  await press(' ');
  await expect.poll(announced).toBe('Item moved. New position: 5');
  expect(told).toEqual([{ oldIndex: 2, newIndex: 4 }]);
  expect([...list.querySelectorAll('[role="option"]')].map(({ textContent }) => textContent).join('')).toBe(
    'abdec',
  );

  list.querySelectorAll('button')[0]!.focus();
  await press(' ', '{ArrowDown}');
  await userEvent.click(document.body);
  await expect.poll(() => told.at(-1)).toEqual({ oldIndex: 0, newIndex: 1 });
});

it('by the pointer an item is dragged to its new place, also in a list that was moved', async () => {
  const { list, told } = await show('multi-select allow-drag');
  document.body.append(list);
  await expect.poll(() => list.querySelectorAll('button')).toHaveLength(5);
  await vi.waitFor(async () => {
    told.length = 0;
    await userEvent.dragAndDrop(list.querySelectorAll('button')[2]!, list.querySelectorAll('button')[4]!);
    expect(told).toEqual([{ oldIndex: 2, newIndex: 4 }]);
  }, 30_000);
});

it.each([
  ['', 'abc', 'multi select lists'],
  ['multi-select', 'abc', 'lists without sections'],
])('says where nothing can be dragged: %s', async (attributes, _, reason) => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  await render(`
    <vorno-option-list allow-drag ${attributes}>
      <vorno-option-list-section label="Hall 1">${item('a')}</vorno-option-list-section>
    </vorno-option-list>`);
  expect(error).toHaveBeenCalledWith(`[VornoOptionList] Drag can only be allowed for ${reason}.`);
  expect(document.querySelector('button')).toBeNull();
});
