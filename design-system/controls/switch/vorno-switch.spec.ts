import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

let element: HTMLVornoSwitchElement;
let told: boolean[];

beforeEach(async () => {
  element = await render('<vorno-switch label="Sound"></vorno-switch>');
  told = [];
  element.addEventListener('valueChange', ({ detail }) => told.push(detail));
});

it('is turned by a click on its label and by keys', async () => {
  await userEvent.click(element.querySelector('.switch__label')!);
  await userEvent.keyboard(' ');
  expect(told).toEqual([true, false]);
});

/** Presses at the start of the control, draws the thumb's centre there and lets go outside. */
function dragTo(x: number) {
  const control = element.querySelector('.switch__control')!;
  const { left } = control.getBoundingClientRect();
  const send = (target: EventTarget, type: string, clientX: number) =>
    target.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true, composed: true }));
  send(control, 'pointerdown', left);
  send(control, 'pointermove', left + x);
  send(document.body, 'pointerup', left + x);
  // The browser ends a drag on the control by a click.
  element.querySelector('input')!.click();
}

it.each([
  [22, []],
  [23, [true]],
  [5, []],
  // The hand has trembled in a click.
  [2, [true]],
])('dragged until its thumb stands at %i of 44 pixels tells %j', (x, expected) => {
  dragTo(x);
  expect(told).toEqual(expected);
  expect(element.querySelector('input')!.checked).toBe(expected.length > 0);
});

it('cannot be dragged in a part of a form that is disabled', async () => {
  const fieldset = document.createElement('fieldset');
  fieldset.disabled = true;
  element.replaceWith(fieldset);
  fieldset.append(element);
  dragTo(40);
  expect(told).toEqual([]);
});
