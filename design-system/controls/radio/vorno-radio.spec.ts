import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const radio = (value: string, attributes = '') =>
  `<vorno-radio label="${value}" value="${value}" ${attributes}></vorno-radio>`;
const chosenOf = (group: Element) =>
  [...group.querySelectorAll('input')].filter(({ checked }) => checked).map(({ value }) => value);

it('a group keeps one chosen, and tells of a choice before the radio button does', async () => {
  const group = await render<HTMLVornoRadioGroupElement>(`
    <vorno-radio-group value="b">${radio('a', 'checked')}${radio('b')}${radio('c', 'disabled')}</vorno-radio-group>`);
  await expect.poll(() => chosenOf(group)).toEqual(['b']);

  const told: unknown[] = [];
  group.addEventListener('valueChange', ({ target, detail }) => {
    told.push([(target as Element).localName, detail, group.value]);
  });
  await userEvent.click(group.querySelector('vorno-radio')!);
  expect(told).toEqual([
    ['vorno-radio-group', 'a', 'b'],
    ['vorno-radio', 'a', 'a'],
  ]);
  await expect.poll(() => chosenOf(group)).toEqual(['a']);

  group.insertAdjacentHTML('beforeend', radio('d', 'checked="true"'));
  await expect.poll(() => chosenOf(group)).toEqual(['d']);
  group.querySelectorAll('vorno-radio')[1]!.checked = true;
  await expect.poll(() => [chosenOf(group), group.value]).toEqual([['b'], 'b']);
  group.value = 'a';
  await expect.poll(() => chosenOf(group)).toEqual(['a']);
  group.querySelector('vorno-radio')!.checked = false;
  await expect.poll(() => group.value).toBeUndefined();
});

it('a group sends the radio button that a script checks right after a reset', async () => {
  const form = await render<HTMLFormElement>(`
    <form>
      <vorno-radio-group value="a">
        ${radio('a', 'input-name="after-reset"')}${radio('b', 'input-name="after-reset"')}
      </vorno-radio-group>
    </form>`);
  const second = form.querySelectorAll('vorno-radio')[1]!;
  second.querySelector('input')!.click();
  form.reset();
  second.checked = true;
  await expect.poll(() => form.querySelector('vorno-radio-group')!.value).toBe('b');
  expect([...new FormData(form)]).toEqual([['after-reset', 'b']]);
});

it('a group keeps to its value when the app uses its radio buttons again for others', async () => {
  const group = await render<HTMLVornoRadioGroupElement>(`
    <vorno-radio-group value="a">${radio('a')}${radio('b')}${radio('c')}</vorno-radio-group>`);
  const use = (...values: string[]) =>
    group.querySelectorAll('vorno-radio').forEach((each, index) => (each.value = values[index]));
  await expect.poll(() => chosenOf(group)).toEqual(['a']);
  use('c', 'a', 'b');
  await expect.poll(() => chosenOf(group)).toEqual(['a']);
  use('d', 'e', 'f');
  await expect.poll(() => chosenOf(group)).toEqual([]);
  use('g', 'h', 'a');
  await expect.poll(() => [chosenOf(group), group.value]).toEqual([['a'], 'a']);
});

it('stays where it is in a line of text when it is chosen', async () => {
  const line = await render<HTMLElement>(`<p>Either ${radio('a')} or not</p>`);
  const button = line.querySelector('vorno-radio')!;
  const place = () => [button.offsetTop, line.offsetHeight];
  const before = place();
  await userEvent.click(button);
  await expect.poll(() => button.querySelector('.radio__dot')).not.toBeNull();
  expect(place()).toEqual(before);
});

it('without a group, those of one name and form give way to each other', async () => {
  const name = 'input-name="shift"';
  const form = await render(`
    <form>${radio('a', `${name} checked`)}${radio('b', name)}${radio('c', 'checked input-name="hall"')}</form>`);
  const marked = () =>
    [...form.querySelectorAll('vorno-radio')]
      .filter((each) => each.querySelector('.radio__dot'))
      .map(({ value }) => value);
  await userEvent.click(form.querySelectorAll('vorno-radio')[1]!);
  await expect.poll(marked).toEqual(['b', 'c']);
  form.querySelector('vorno-radio')!.checked = true;
  await expect.poll(marked).toEqual(['a', 'c']);
  expect(chosenOf(form)).toEqual(['a', 'c']);
  form.insertAdjacentHTML('beforeend', radio('d', `${name} checked`));
  await expect.poll(marked).toEqual(['c', 'd']);
});
