import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';

it('keeps its size when its content only just fits', async () => {
  await page.viewport(1000, 800);
  const modal = await render<HTMLVornoModalElement>('<vorno-modal label="Post"><div></div></vorno-modal>');
  await modal.open();
  const box = modal.shadowRoot!.querySelector<HTMLElement>('.modal__box')!;
  const content = modal.shadowRoot!.querySelector('.modal__content')!;
  // Without the room that it likes to have below it.
  modal.querySelector('div')!.style.height = `${0.9 * 800 - (box.offsetHeight - 16) - 8}px`;
  const heights = new Set<number>();
  for (let change = 0; change < 3; change++) {
    dispatchEvent(new Event('resize'));
    await new Promise(requestAnimationFrame);
    heights.add(box.offsetHeight);
  }
  expect([...heights]).toEqual([720]);
  expect(content.scrollHeight).toBe(content.clientHeight);
});
