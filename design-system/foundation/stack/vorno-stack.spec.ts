import { expect, it } from 'vitest';
import { render } from '../../testing/render';

it('makes texts narrower when there is no room, not pictures and icons', async () => {
  const stack = await render(`
    <vorno-stack orientation="horizontal" style="width: 200px">
      <vorno-avatar label="Ada"></vorno-avatar>
      <vorno-icon-info></vorno-icon-info>
      <vorno-skeleton-box width="48px"></vorno-skeleton-box>
      <vorno-text>${'A long text. '.repeat(20)}</vorno-text>
    </vorno-stack>`);
  expect([...stack.children].map((child) => child.getBoundingClientRect().width)).toEqual([40, 24, 48, 88]);
});
