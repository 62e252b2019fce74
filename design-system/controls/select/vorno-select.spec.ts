import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

let select: HTMLVornoSelectElement;
let told: unknown[];
const field = () => select.querySelector<HTMLInputElement>('.select__label')!;
const item = (label: string) =>
  `<vorno-option-list-item label="${label}" value="${label[0]}"></vorno-option-list-item>`;
const option = (label: string) => page.getByRole('option', { name: label });

beforeEach(async () => {
  await page.viewport(1000, 800);
  const control = await render(`
    <vorno-form-control label="Colour" style="width: 400px">
      <vorno-select>
        ${['Red', 'Green', 'Blue'].map(item).join('')}
      </vorno-select>
    </vorno-form-control>`);
  select = control.querySelector('vorno-select')!;
  told = [];
  select.addEventListener('valueChange', ({ target, detail }) => {
    told.push(`${(target as Element).localName} ${detail.join()}`);
  });
});

it('closes by a choice and stays closed, in a form control too', async () => {
  await userEvent.click(page.getByText('Colour'));
  await expect.element(option('Green')).toBeVisible();
  await userEvent.click(option('Green'));
  expect(told).toEqual(['vorno-select G', 'vorno-option-list G']);
  await expect.poll(() => [field().ariaExpanded, field().value]).toEqual(['false', 'Green']);
  expect(document.activeElement).toBe(field());
  await expect.element(option('Green')).not.toBeInTheDocument();
});

it('shows the labels that its choices have now, and sends no choice that is gone', async () => {
  select.value = ['W'];
  const white = document.createElement('vorno-option-list-item');
  Object.assign(white, { label: 'White', value: 'W' });
  select.append(white);
  await expect.poll(() => field().value).toBe('White');
  white.label = 'Weiß';
  await expect.poll(() => field().value).toBe('Weiß');
  const sent = () => select.querySelector('select')!.value;
  expect(sent()).toBe('W');
  white.remove();
  await expect.poll(() => field().value).toBe('');
  expect(sent()).toBe('');
  select.append(white);
  await expect.poll(sent).toBe('W');
  select.replaceChildren();
  await expect.poll(sent).toBe('');
});

it('knows the choices that come later through the slot of a page’s own component', async () => {
  const component = await render<HTMLElement>(`<div>${item('Red')}</div>`);
  const root = component.attachShadow({ mode: 'open' });
  root.innerHTML = '<vorno-select value="R"><slot></slot></vorno-select>';
  const shown = () => root.querySelector<HTMLInputElement>('.select__label')?.value;
  await expect.poll(shown).toBe('Red');
  component.insertAdjacentHTML('beforeend', item('White'));
  root.querySelector('vorno-select')!.value = ['W'];
  await expect.poll(shown).toBe('White');
  expect(component.querySelector<HTMLVornoOptionListItemElement>('[value="W"]')!.selected).toBe(true);
});

it('takes a text or a number for its value, and other values after it', async () => {
  for (const [value, text, kept] of [
    ['G', 'Green', ['G']],
    [7, '', ['7']],
    ['', '', []],
    [['B', 'gone', 'R'], 'Blue, Red', ['B', 'gone', 'R']],
  ]) {
    select.multiSelect = Array.isArray(value);
    select.value = value as string[];
    await expect.poll(() => field().value).toBe(text);
    expect(select.value).toEqual(kept);
  }
});

it('is used by keys, and keeps the order of several choices', async () => {
  select.multiSelect = true;
  field().focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Red');
  for (const key of ['{End}', ' ', '{Home}', ' ', '{Escape}']) {
    await userEvent.keyboard(key);
  }
  await expect.poll(() => field().value).toBe('Blue, Red');
  expect(document.activeElement).toBe(field());
});

it('chooses nothing by the key that opened it, however long that is held', async () => {
  field().focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Red');
  const held = new KeyboardEvent('keydown', { bubbles: true, code: 'Enter', repeat: true });
  document.activeElement!.dispatchEvent(held);
  expect([told, field().ariaExpanded]).toEqual([[], 'true']);
  await userEvent.keyboard('{Enter}');
  expect(told).toHaveLength(2);
});

it('stays open for those who go back to its field, and closes there by Escape', async () => {
  field().focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Red');
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await userEvent.keyboard('{Tab}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Red');
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Escape}');
  await expect.poll(() => field().ariaExpanded).toBe('false');
  expect(document.activeElement).toBe(field());
});

it('lets one go on at once while its list still fades', async () => {
  select.closest('vorno-form-control')!.insertAdjacentHTML('afterend', '<button>Next</button>');
  field().focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Red');
  await userEvent.keyboard('{Enter}{Tab}');
  expect(document.activeElement?.textContent).toBe('Next');
});

it('marks what is chosen, also after the app has taken a choice back', async () => {
  const marked = () =>
    [...select.querySelectorAll('[aria-selected="true"]')].map(({ textContent }) => textContent);
  const former = ['R'];
  select.value = former;
  select.addEventListener('valueChange', () => (select.value = former));
  await userEvent.click(page.getByText('Colour'));
  await userEvent.click(option('Green'));
  await expect.poll(marked).toEqual(['Red']);

  // A list that shows other things by the same elements.
  const [red, green] = select.querySelectorAll('vorno-option-list-item');
  Object.assign(red!, { label: 'Yellow', value: 'Y' });
  Object.assign(green!, { label: 'Red', value: 'R' });
  await expect.poll(marked).toEqual(['Red']);
  expect(field().value).toBe('Red');
});
