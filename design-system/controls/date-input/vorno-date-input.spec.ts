import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

async function show(attributes = '') {
  const control = await render(`
    <vorno-form-control label="First day">
      <vorno-date-input ${attributes}></vorno-date-input>
    </vorno-form-control>`);
  const input = control.querySelector('vorno-date-input')!;
  const told: unknown[] = [];
  input.addEventListener('valueChange', ({ detail }) => told.push(detail));
  return { input, told, field: input.querySelector('input')! };
}

it.each([
  ['', '20240305', '2024-03-05', ['2024-03-05']],
  ['', '2024-03-0512', '2024-03-05', ['2024-03-05', '2024-03-05', '2024-03-05']],
  ['', '20240230', '2024-02-30', []],
  ['', '2024-0{Backspace}{Backspace}30305', '2023-03-05', ['2023-03-05']],
  ['', '20240305{ArrowLeft>3/}{Backspace}1', '2024-01-05', ['2024-03-05', '2024-01-05']],
  ['format="dd.MM.yyyy"', '05032024', '05.03.2024', ['2024-03-05']],
  ['format="MM/dd/yy"', '030524', '03/05/24', ['2024-03-05']],
])('with %s makes of "%s" typed "%s"', async (attributes, typed, text, days) => {
  const { field, told } = await show(attributes);
  await userEvent.click(page.getByText('First day'));
  await userEvent.keyboard(typed);
  expect([field.value, told]).toEqual([text, days]);
});

it('takes a pasted day once, shows what is set, and can be emptied', async () => {
  const { input, field, told } = await show();
  field.value = '20240305';
  field.dispatchEvent(new InputEvent('input'));
  expect([field.value, told]).toEqual(['2024-03-05', ['2024-03-05']]);
  input.format = 'd.M.yyyy';
  await expect.poll(() => field.value).toBe('5.3.2024');
  input.value = '2024-02-30';
  await expect.poll(() => field.value).toBe('');
  input.value = '2024-02-29';
  await userEvent.fill(field, '');
  expect([input.value, told]).toEqual([undefined, ['2024-03-05', null]]);
});

it.each(['{Tab}', '{Enter}'])(
  'shows the day that holds when another one is left half typed by %s',
  async (key) => {
    const { field, told } = await show('value="2024-03-05"');
    field.select();
    await userEvent.keyboard('20240230');
    expect(field.value).toBe('2024-02-30');
    await userEvent.keyboard(key);
    expect([field.value, told]).toEqual(['2024-03-05', []]);
  },
);

it('takes the day that is picked beside it, west of Greenwich too', async () => {
  expect(new Date('2024-03-05').getDate()).toBe(4);
  await render('<vorno-date-input value="2024-03-01"></vorno-date-input>'.repeat(2));
  const inputs = [...document.querySelectorAll('vorno-date-input')];
  for (const [index, day] of ['March 5', 'March 6'].entries()) {
    const trigger = inputs[index]!.querySelector('button')!;
    await userEvent.click(trigger);
    await userEvent.click(page.getByRole('gridcell', { name: day, exact: true }));
    await expect.poll(() => trigger.ariaExpanded).toBe('false');
    expect(document.activeElement).toBe(trigger);
  }
  expect(inputs.map(({ value }) => value)).toEqual(['2024-03-05', '2024-03-06']);
});
