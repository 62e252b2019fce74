import axe from 'axe-core';
import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import docs from '../dist/docs.json';
import { showKit } from './kit-page';
import './kit-page.css';

it.each([
  ['light', 1280],
  ['dark', 320],
])('shows the whole kit, %s and %i pixels wide', async (theme, width) => {
  await page.viewport(width, 900);
  showKit();
  await document.querySelector('vorno-theme-provider')!.setPreferredTheme(theme);

  const elements = [...document.querySelectorAll<HTMLVornoTextElement>('main *')];
  await Promise.all(elements.map((element) => element.componentOnReady?.()));
  const missing = docs.components.map(({ tag }) => tag).filter((tag) => !document.querySelector(tag));
  expect(missing).toEqual([]);
  expect(document.documentElement.scrollWidth).toBe(width);
  const { violations } = await axe.run(document.body, { resultTypes: ['violations'] });
  expect(
    violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target.join(' ')}`)),
  ).toEqual([]);

  // The header stays in view, and would be in every photo.
  document.querySelector('header')?.remove();
  await document.fonts.ready;
  for (const section of document.querySelectorAll('section')) {
    // Higher than the section by more than its scroll margin, or its end would be cut off.
    await page.viewport(width, section.offsetHeight + 100);
    await page.screenshot({ element: section, path: `../dist/photos/${section.id}-${theme}-${width}.png` });
  }
});
