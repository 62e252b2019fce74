import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { IconSize } from './icon-size';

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

  document.documentElement.classList.add('disable-desktop-style-tweaks');
  expect(await enterPage(1440)).toBe('24');
});
