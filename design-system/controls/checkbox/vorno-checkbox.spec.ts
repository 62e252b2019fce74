import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

it.each([
  ['', 'false', true],
  ['checked="false"', 'false', true],
  ['checked', 'true', false],
  ['checked="true"', 'true', false],
  ['checked="indeterminate"', 'mixed', true],
])('with %s reads "%s" and becomes %s', async (attribute, state, next) => {
  const checkbox = await render<HTMLVornoCheckboxElement>(
    `<vorno-checkbox ${attribute} label="Gloves"></vorno-checkbox>`,
  );
  const told: boolean[] = [];
  checkbox.addEventListener('valueChange', ({ detail }) => told.push(detail));
  const input = checkbox.querySelector('input')!;
  expect(input.ariaChecked).toBe(state);

  await userEvent.click(checkbox.querySelector('.choice__label')!);
  expect([checkbox.checked, told]).toEqual([next, [next]]);
  await expect.poll(() => [input.checked, input.indeterminate]).toEqual([next, false]);
});

it.each(['checkbox', 'switch', 'radio'] as const)(
  'a %s can be kept as it is by who hears of it',
  async (name) => {
    const element = await render<HTMLVornoSwitchElement>(`<vorno-${name} label="Gloves"></vorno-${name}>`);
    element.addEventListener('valueChange', () => (element.checked = false));
    const input = element.querySelector('input')!;
    await userEvent.click(element);
    await expect.poll(() => input.checked).toBe(false);
  },
);

it('takes back its tick by a second click that comes before it is drawn', async () => {
  const checkbox = await render<HTMLVornoCheckboxElement>('<vorno-checkbox label="Gloves"></vorno-checkbox>');
  const input = checkbox.querySelector('input')!;
  input.click();
  input.click();
  expect([checkbox.checked, input.checked]).toEqual([false, false]);
});
