import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';
import { type AutocompleteSuggestion } from './autocomplete-suggestion';

let autocomplete: HTMLVornoAutocompleteElement;
let questions: { text?: string; answer: (...labels: string[]) => void; fail: () => void }[];
let told: string[];
const field = () => autocomplete.querySelector('input')!;
/** What can be seen: elements that are still loading can't be focused either. */
const offered = () =>
  [...autocomplete.querySelectorAll('[role="option"]')]
    .filter((option) => option.checkVisibility({ visibilityProperty: true }))
    .map(({ textContent }) => textContent);

/** So that no pause ends the typing before its time, however busy the machine is. */
const stopTime = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
afterEach(() => vi.useRealTimers());

beforeEach(async () => {
  const control = await render(`
    <vorno-form-control label="Town" style="width: 300px"><vorno-autocomplete></vorno-autocomplete></vorno-form-control>`);
  autocomplete = control.querySelector('vorno-autocomplete')!;
  questions = [];
  told = [];
  autocomplete.generateSuggestions = (text) =>
    new Promise<AutocompleteSuggestion[]>((resolve, reject) => {
      questions.push({
        text,
        answer: (...labels) =>
          resolve(labels.map((label) => ({ id: label, label, disabled: label === 'Bonn' }))),
        fail: () => reject(new Error('no connection')),
      });
    });
  autocomplete.addEventListener('valueChange', ({ target, detail }) => {
    if (target === autocomplete) {
      told.push(detail);
    }
  });
});

it('asks once for what was typed, and takes the answer to the latest question alone', async () => {
  await userEvent.click(page.getByText('Town'));
  // Without any pause, however busy the machine is.
  for (const text of ['B', 'Be', 'Ber']) {
    field().value = text;
    field().dispatchEvent(new InputEvent('input', { bubbles: true }));
  }
  await expect.poll(() => questions.map(({ text }) => text)).toEqual([undefined, 'Ber']);
  questions[1]!.answer('Berlin', 'Bonn');
  await expect.poll(offered).toEqual(['Berlin', 'Bonn']);
  questions[0]!.answer('Aachen');
  expect(field().ariaExpanded).toBe('true');

  await userEvent.keyboard('{ArrowDown}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Berlin');
  await userEvent.keyboard('{ArrowDown}{Enter}{ArrowUp}{Enter}');
  await expect.poll(() => field().value).toBe('Berlin');
  expect([told, document.activeElement]).toEqual([['Ber', 'Berlin'], field()]);
  await expect.poll(() => field().ariaExpanded).toBe('false');
});

it('offers nothing to those who have gone on, and leaves no text that is not its value', async () => {
  autocomplete.value = 'Berlin';
  await expect.poll(() => field().value).toBe('Berlin');
  stopTime();
  field().focus();
  await userEvent.keyboard('{End}x');
  field().blur();
  expect(told).toEqual(['Berlinx']);
  expect(questions).toHaveLength(1);

  field().focus();
  await expect.poll(() => questions).toHaveLength(2);
  questions[1]!.answer('Berlinx');
  await expect.poll(offered).toEqual(['Berlinx']);
  await userEvent.keyboard('{End}y{ArrowDown}');
  vi.advanceTimersByTime(1);
  expect(document.activeElement?.textContent).toBe('Berlinx');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => field().value).toBe('Berlinx');
  expect(told.at(-1)).toBe('Berlinx');
});

it('tells what was typed before Enter sends the form, and leaves the list to those who are in it', async () => {
  field().focus();
  await userEvent.keyboard('B');
  field().addEventListener('keypress', () => told.push('sent'));
  await userEvent.keyboard('{Enter}');
  expect(told).toEqual(['B', 'sent']);

  questions.at(-1)!.answer('Berlin', 'Bern');
  await expect.poll(offered).toEqual(['Berlin', 'Bern']);
  stopTime();
  await userEvent.keyboard('e{ArrowDown}');
  vi.runAllTimers();
  expect(told.at(-1)).toBe('Be');
  expect([offered(), document.activeElement?.textContent]).toEqual([['Berlin', 'Bern'], 'Berlin']);
});

it('keeps the letter that is typed before it has drawn what it has just told', async () => {
  const type = (text: string) => {
    field().value = text;
    field().dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  const spinner = () => autocomplete.querySelector('vorno-spinner');
  field().focus();
  await expect.poll(() => questions).toHaveLength(1);
  questions[0]!.answer();
  await expect.poll(spinner).toBeNull();

  const isTold = new Promise((resolve) => {
    autocomplete.addEventListener('valueChange', ({ target }) => target === autocomplete && resolve(target));
  });
  type('B');
  await isTold;
  type('Be');
  await expect.poll(spinner).not.toBeNull();
  expect(autocomplete.querySelector('vorno-text-input')!.value).toBe('Be');
});

it('shows what the app makes of a text at once', async () => {
  autocomplete.value = '';
  autocomplete.addEventListener('valueChange', () => (autocomplete.value = ''));
  await userEvent.fill(field(), 'Bern');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => field().value).toBe('');
  expect(told).toEqual(['Bern']);
});

it('shows its suggestions in the window, and leaves the keys to a text that is being composed', async () => {
  await page.viewport(600, 500);
  autocomplete.closest('vorno-form-control')!.style.marginTop = '400px';
  field().focus();
  await expect.poll(() => questions).toHaveLength(1);
  questions[0]!.answer('Berlin', 'Bern', 'Bremen');
  await expect.poll(offered).toHaveLength(3);
  const menu = autocomplete.querySelector('.autocomplete__menu')!;
  await expect.poll(() => menu.getBoundingClientRect().bottom).toBeLessThan(400);

  const key = { bubbles: true, code: 'ArrowDown', isComposing: true };
  field().dispatchEvent(new KeyboardEvent('keydown', key));
  expect(document.activeElement).toBe(field());
});

it('closes alone by Escape, not with what it stands in', async () => {
  const escapes = vi.fn();
  // A dialog of the browser closes by those that nobody prevents.
  const hear = ({ defaultPrevented }: Event) => escapes(defaultPrevented);
  document.body.addEventListener('keydown', hear);
  field().focus();
  await expect.poll(() => questions).toHaveLength(1);
  questions[0]!.answer('Berlin');
  await expect.poll(offered).toEqual(['Berlin']);
  await userEvent.keyboard('{Escape}');
  await expect.poll(offered).toEqual([]);
  expect(escapes).not.toHaveBeenCalled();
  await userEvent.keyboard('{Escape}');
  expect(escapes.mock.calls).toEqual([[false]]);
  document.body.removeEventListener('keydown', hear);
});

it('ends its spinner when no suggestions can be had', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  field().focus();
  await expect.poll(() => autocomplete.querySelector('vorno-spinner')).not.toBeNull();
  questions[0]!.fail();
  await expect.poll(() => autocomplete.querySelector('vorno-spinner')).toBeNull();
});
