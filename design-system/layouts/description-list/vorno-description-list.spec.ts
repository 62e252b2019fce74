import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';

it.each([
  [479, 'horizontal', 'column'],
  [480, 'horizontal', 'row'],
  [900, 'vertical', 'column'],
])('%i pixels wide, a %s item is a %s', async (width, orientation, direction) => {
  const list = await render(`
    <vorno-description-list style="width: ${width}px">
      <vorno-description-list-item orientation="${orientation}" term="Gate">4</vorno-description-list-item>
    </vorno-description-list>`);
  const item = list.firstElementChild!.shadowRoot!.querySelector('.item')!;
  expect(getComputedStyle(item).flexDirection).toBe(direction);
});

it('has a width of its own where nothing else gives it one, as in a popover, and a small one on phones', async () => {
  await page.viewport(1000, 600);
  const panel = await render<HTMLElement>(`
    <div style="width: fit-content">
      <vorno-description-list>
        <vorno-description-list-item term="Gate">4</vorno-description-list-item>
      </vorno-description-list>
    </div>`);
  expect(panel.offsetWidth).toBe(320);
  await page.viewport(320, 600);
  expect(panel.offsetWidth).toBeLessThan(200);
});
