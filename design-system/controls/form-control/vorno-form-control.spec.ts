import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const show = (frame: string, field = '') =>
  render<HTMLVornoFormControlElement>(`
    <vorno-form-control label="Name" ${frame}>
      <vorno-text-input ${field}></vorno-text-input>
    </vorno-form-control>`);
const classesOf = (control: Element) =>
  [...control.querySelector('.form-control')!.classList].filter((name) => name.startsWith('form-control--'));

it('names its field by the label alone, and says below what there is to say', async () => {
  const control = await show('description="As on your badge"', 'type="password"');
  const field = page.getByLabelText('Name', { exact: true });
  await expect.element(field).toHaveAccessibleDescription('As on your badge');

  control.errorMessage = 'There is no such name';
  await expect.element(field).toHaveAccessibleDescription('There is no such name');
  expect(control.textContent).not.toContain('As on your badge');
});

it('raises its label while the field has the focus or a value', async () => {
  const control = await show('');
  await userEvent.click(control.querySelector('.form-control__label')!);
  expect(document.activeElement?.localName).toBe('input');
  await userEvent.keyboard('Ada');
  await userEvent.click(document.body);
  await expect.poll(() => classesOf(control)).toEqual(['form-control--has-value']);

  await userEvent.clear(control.querySelector('input')!);
  (document.activeElement as HTMLElement).blur();
  await expect.poll(() => classesOf(control)).toEqual([]);
});

it('makes room for a text that the app sets, and none for one that it takes back', async () => {
  const control = await show('inline');
  const input = control.querySelector('vorno-text-input')!;
  const seen = () =>
    ['.form-control__label', 'input'].filter((selector) =>
      control.querySelector(selector)!.checkVisibility({ opacityProperty: true }),
    );
  expect(seen()).toEqual(['.form-control__label']);
  input.value = 'Ada';
  await expect.poll(seen).toEqual(['input']);
  await userEvent.fill(control.querySelector('input')!, 'Ben');
  await userEvent.click(document.body);
  input.value = '';
  await expect.poll(seen).toEqual(['.form-control__label']);
});

it('hands its state down to the field', async () => {
  const control = await show('disabled invalid');
  const field = control.querySelector('input')!;
  expect([field.disabled, field.ariaInvalid]).toEqual([true, 'true']);
  control.disabled = false;
  await expect.poll(() => field.disabled).toBe(false);
});

it('leaves its field disabled or invalid by its own markup', async () => {
  const control = await show('', 'disabled invalid');
  control.label = 'Number';
  control.invalid = false;
  await expect.element(page.getByLabelText('Number')).toBeDisabled();
  expect(control.querySelector('input')!.ariaInvalid).toBe('true');
});

it('names and disables a field that comes into the place of another', async () => {
  const control = await show('disabled');
  control.replaceChildren(document.createElement('vorno-select'));
  await expect.poll(() => control.querySelector('input')?.disabled).toBe(true);
  const labelId = control.querySelector('input')!.getAttribute('aria-labelledby')!;
  expect(document.getElementById(labelId)).toBe(control.querySelector('.form-control__label'));
});

it('lets its label rest over an empty date input that has a placeholder', async () => {
  const control = await render(`
    <vorno-form-control label="Day"><vorno-date-input placeholder="tt.mm.jjjj"></vorno-date-input></vorno-form-control>`);
  expect(control.querySelector('input')!.checkVisibility({ opacityProperty: true })).toBe(false);
});

it('keeps a label that is read in the other direction beside the counter', async () => {
  const control = await show('dir="rtl"', 'show-character-counter value="12"');
  const { left } = control.querySelector('.form-control__label bdi')!.getBoundingClientRect();
  expect(left).toBeGreaterThan(control.querySelector('.text-input__counter')!.getBoundingClientRect().right);
});
