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

it.each([
  ['a text that is set later', '<vorno-text-input></vorno-text-input>', 'Ada'],
  ['what is no day yet', '<vorno-date-input></vorno-date-input>', undefined],
])('hides by its label neither %s', async (_, markup, value) => {
  const control = await render(`<vorno-form-control label="Name">${markup}</vorno-form-control>`);
  const field = control.querySelector('input')!;
  const isSeen = () => field.checkVisibility({ opacityProperty: true });
  expect(isSeen()).toBe(false);
  if (value) {
    control.querySelector('vorno-text-input')!.value = value;
  } else {
    field.focus();
    await userEvent.keyboard('2024');
    field.blur();
    await expect.poll(() => classesOf(control)).toEqual([]);
  }
  await expect.poll(isSeen).toBe(true);
});

it('hands its state down to the field', async () => {
  const control = await show('disabled invalid');
  const field = control.querySelector('input')!;
  expect([field.disabled, field.ariaInvalid]).toEqual([true, 'true']);
  control.disabled = false;
  await expect.poll(() => field.disabled).toBe(false);
});
