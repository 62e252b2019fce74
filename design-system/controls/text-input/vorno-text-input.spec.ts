import { expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

async function show(attributes: string) {
  const input = await render<HTMLVornoTextInputElement>(
    `<vorno-text-input style="margin-top: 3rem" ${attributes}></vorno-text-input>`,
  );
  const values: string[] = [];
  input.addEventListener('valueChange', ({ detail }) => values.push(detail));
  return { input, values, field: input.querySelector<HTMLInputElement>('.text-input__input')! };
}

it.each([
  ['', '0', '0'],
  ['min="5"', '5', '5'],
  ['step="2"', '1', '-1'],
  ['value="9" max="10" step="5"', '10', '4'],
  ['value="2" min="0" step="5"', '7', '0'],
])('with %s steps up to %s and down to %s', async (attributes, up, down) => {
  for (const [index, expected] of [up, down].entries()) {
    const { input, values } = await show(`type="number" ${attributes}`);
    await userEvent.click(input.querySelectorAll('button')[index]!);
    expect(values).toEqual([expected]);
  }
});

it('takes digits only as a number, and can be emptied from outside', async () => {
  const { input, field, values } = await show('type="number" disable-dynamic-width');
  await userEvent.type(field, '-1e2');
  expect(values.at(-1)).toBe('12');
  const enlarge = new KeyboardEvent('keydown', { key: '+', ctrlKey: true, cancelable: true });
  expect(field.dispatchEvent(enlarge)).toBe(true);
  input.value = '';
  await expect.poll(() => field.value).toBe('');
});

it('keeps its number while the page scrolls under the pointer', async () => {
  const { field, values } = await show('type="number" disable-dynamic-width value="5"');
  document.body.insertAdjacentHTML('beforeend', '<div style="height: 20000px"></div>');
  field.focus();
  await userEvent.wheel(field, { delta: { y: 100 } });
  await expect.poll(() => scrollY).toBeGreaterThan(0);
  expect([field.value, values]).toEqual(['5', []]);
});

it('can be emptied, and shows what is set from outside also after typing', async () => {
  const { input, field, values } = await show('clearable disable-dynamic-width value="a"');
  await userEvent.type(field, 'b');
  await userEvent.click(input.querySelector('button')!);
  expect([values, field.value, document.activeElement]).toEqual([['ab', ''], '', field]);

  input.value = 'c';
  await expect.poll(() => field.value).toBe('c');
  expect(values).toHaveLength(2);
});

it('shows the text that comes with another type', async () => {
  const { input, field } = await show('type="number" value="3"');
  Object.assign(input, { value: 'Ada', type: 'text' });
  await expect.poll(() => field.value).toBe('Ada');
});

it('shows a password on demand', async () => {
  const { input, field } = await show('type="password" value="secret"');
  await userEvent.click(input.querySelector('button')!);
  await expect.poll(() => field.type).toBe('text');
});

it('selects its text after it has told of the focus', async () => {
  const { input, field } = await show('auto-select disable-dynamic-width value="Ada"');
  const selection = vi.fn(() => field.selectionEnd! - field.selectionStart!);
  input.addEventListener('inputFocus', selection);
  field.focus();
  expect(selection).toHaveReturnedWith(0);
  expect(selection()).toBe(3);
});

it('is as wide as its text once it can be seen, and leaves room for what follows', async () => {
  const { input, field } = await show('hidden prefix-label="EUR" suffix-label="a month" value="12"');
  expect(field.offsetWidth).toBe(0);
  input.hidden = false;
  await expect.poll(() => field.offsetWidth).toBeGreaterThan(10);
  input.value = 'a long text '.repeat(40);
  await expect.poll(() => field.offsetWidth).toBeGreaterThan(input.offsetWidth / 2);
  expect(input.querySelector('.text-input__suffix')!.getBoundingClientRect().right).toBeLessThanOrEqual(
    input.getBoundingClientRect().right,
  );
});

it('grows with its text up to a limit', async () => {
  const { input, field } = await show('rows="3"');
  const { offsetHeight } = field;
  input.value = 'one\ntwo\nthree\nfour';
  await expect.poll(() => field.offsetHeight).toBeGreaterThan(offsetHeight);
  input.value = 'a line\n'.repeat(40);
  await expect.poll(() => field.offsetHeight).toBe(220);
});

it.each(['date', 'datetime-local', 'month', 'time', 'week'])('shows a field of the type %s', async (type) => {
  const { input, field } = await show(`type="${type}"`);
  expect(field.offsetWidth).toBe(input.offsetWidth);
});
