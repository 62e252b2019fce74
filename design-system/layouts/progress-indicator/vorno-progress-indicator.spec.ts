/*
 * Checks how much of the ring stays open: in size s the circumference is 63, so at 50 it is 31.5,
 * rounded to 32.
 */
import { expect, it } from 'vitest';
import { render } from '../../testing/render';

it.each([
  ['m', 0, 126],
  ['m', 25, 95],
  ['m', 75, 32],
  ['m', 100, 0],
  ['s', 50, 32],
])('a ring of size %s at %i is open by %i', async (size, value, open) => {
  const indicator = await render(
    `<vorno-progress-indicator variant="circle" size="${size}" value="${value}"></vorno-progress-indicator>`,
  );
  const arc = indicator.shadowRoot!.querySelector<SVGElement>('.ring__value')!;
  expect(arc.style.strokeDashoffset).toBe(`${open}`);
});
