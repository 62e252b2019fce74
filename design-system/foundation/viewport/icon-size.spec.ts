import { afterEach, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';
import { IconSize } from './icon-size';

const OPT_OUT = 'disable-desktop-style-tweaks';

afterEach(() => document.documentElement.classList.remove(OPT_OUT));

it('sizes an icon anew each time that its element enters a page', async () => {
  const icon = document.createElement('i');
  const iconSize = new IconSize(() => icon);
  const enterPage = async (width: number) => {
    iconSize.release();
    await page.viewport(width, 600);
    iconSize.follow();
    return icon.getAttribute('size');
  };

  expect(await enterPage(1200)).toBe('20');
  expect(await enterPage(800)).toBe('24');

  document.documentElement.classList.add(OPT_OUT);
  expect(await enterPage(1440)).toBe('24');
});

it('holds for icons in slots, not for the faces beside them', async () => {
  await page.viewport(1200, 600);
  const list = await render(`
    <vorno-resource-list>
      <vorno-resource-list-item><vorno-icon-file slot="media"></vorno-icon-file></vorno-resource-list-item>
      <vorno-resource-list-item><vorno-avatar slot="media" size="s"></vorno-avatar></vorno-resource-list-item>
    </vorno-resource-list>`);
  const sizes = () => [...list.querySelectorAll('[slot]')].map((media) => media.getAttribute('size'));
  await expect.poll(sizes).toEqual(['20', 's']);
});
