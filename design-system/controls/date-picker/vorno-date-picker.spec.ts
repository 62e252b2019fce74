import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { render } from '../../testing/render';

let picker: HTMLVornoDatePickerElement;
let told: unknown[];
const query = <Found extends HTMLElement>(selector: string) =>
  picker.shadowRoot!.querySelector<Found>(selector)!;
const day = (date: string) => query(`[data-date="${date}"]`);
const marked = (state: string) =>
  [...picker.shadowRoot!.querySelectorAll<HTMLElement>(`.date-picker__date--${state}`)].map(
    ({ dataset }) => dataset['date'],
  );
const month = () => [
  query<HTMLSelectElement>('select').value,
  query<HTMLInputElement>('input').valueAsNumber,
];

beforeEach(async () => {
  picker = await render('<vorno-date-picker></vorno-date-picker>');
  picker.value = new Date(2024, 2, 5);
  await expect.poll(month).toEqual(['March', 2024]);
  told = [];
  picker.addEventListener('valueChange', ({ detail }) => told.push(JSON.parse(JSON.stringify(detail))));
});

it('tells of another day at 00:00 UTC, and only there', async () => {
  const outside: string[] = [];
  for (const name of ['click', 'valueChange']) {
    document.body.addEventListener(name, () => outside.push(name), { once: true });
  }
  expect(marked('selected')).toEqual(['2024-03-05']);
  await userEvent.click(day('2024-03-05'));
  await userEvent.click(day('2024-04-06'));
  expect([told, outside]).toEqual([['2024-04-06T00:00:00.000Z'], []]);
  await expect.poll(month).toEqual(['April', 2024]);
  expect(marked('selected')).toEqual(['2024-04-06']);
});

it('takes two days of a range in any order, and begins anew after them', async () => {
  picker.range = true;
  for (const date of ['2024-03-10', '2024-03-04', '2024-03-20']) {
    await userEvent.click(day(date));
    if (date === '2024-03-04') {
      await userEvent.hover(day('2024-03-30'));
      await expect
        .poll(() => [marked('start'), marked('in-range').length, marked('end')])
        .toEqual([['2024-03-04'], 5, ['2024-03-10']]);
    }
  }
  const [first, second, third] = ['2024-03-10', '2024-03-04', '2024-03-20'].map(
    (date) => `${date}T00:00:00.000Z`,
  );
  expect(told).toEqual([[first], [second, first], [third]]);
  await userEvent.hover(day('2024-03-18'));
  await expect.poll(() => [marked('start'), marked('end')]).toEqual([['2024-03-18'], ['2024-03-20']]);
});

it('is moved about in by keys', async () => {
  day('2024-03-05').focus();
  for (const [key, date] of [
    ['{ArrowLeft}', '2024-03-04'],
    ['{ArrowUp}', '2024-02-26'],
    ['{End}', '2024-02-29'],
    ['{Shift>}{PageDown}{/Shift}', '2025-02-28'],
    ['{PageUp}', '2025-01-28'],
    ['{ArrowDown}', '2025-02-04'],
    ['{Home}', '2025-02-01'],
  ] as const) {
    await userEvent.keyboard(key);
    await expect.poll(() => (getDeepActiveElement() as HTMLElement).dataset['date']).toBe(date);
  }
  await userEvent.keyboard(' ');
  expect(told).toEqual(['2025-02-01T00:00:00.000Z']);

  picker.dir = 'rtl';
  await userEvent.keyboard('{ArrowLeft}');
  await expect.poll(() => (getDeepActiveElement() as HTMLElement).dataset['date']).toBe('2025-02-02');
});

it('goes to a month and a year', async () => {
  await userEvent.selectOptions(query('select'), 'December');
  await userEvent.click(query('.date-picker__next-month-button'));
  await expect.poll(month).toEqual(['January', 2025]);
  await userEvent.fill(query('input'), '1999');
  await userEvent.tab();
  await expect.poll(() => day('1999-01-31')).not.toBeNull();
  await userEvent.fill(query('input'), '0');
  await userEvent.tab();
  expect(month()).toEqual(['January', 1999]);
});

it('shows at first the month of the start in UTC', async () => {
  picker = document.createElement('vorno-date-picker');
  picker.startDate = new Date('2020-06-01');
  document.body.replaceChildren(picker);
  await picker.componentOnReady();
  expect(month()).toEqual(['June', 2020]);
});

it('begins a range by a key, however long that is held', async () => {
  picker.range = true;
  day('2024-03-05').focus();
  await userEvent.keyboard('{Enter>3/}');
  expect(told).toEqual([['2024-03-05T00:00:00.000Z']]);
});

it('knows a locale as servers write it', async () => {
  picker.locale = 'de_DE';
  await expect.poll(month).toEqual(['März', 2024]);
});
