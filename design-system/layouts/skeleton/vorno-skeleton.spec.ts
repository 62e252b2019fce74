import { expect, it } from 'vitest';
import { render } from '../../testing/render';

it('is as high as the text it stands for', async () => {
  const container = await render(`
    <div style="width: 20rem">
      <vorno-text>one<br />two<br />three</vorno-text>
      <vorno-skeleton-text lines="3"></vorno-skeleton-text>
    </div>`);
  const [text, skeleton] = container.querySelectorAll<HTMLElement>('vorno-text, vorno-skeleton-text');
  expect(skeleton!.offsetHeight).toBe(text!.offsetHeight);
});
