import axe from 'axe-core';
import { describe, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import docs from '../dist/docs.json';
import { showRenderedChildren } from '../testing/show-rendered-children';
import { elementNames, showKit } from './kit-page';
import './kit-page.css';

it('has an example of every element', () => {
  const shown = elementNames.flatMap((name) => {
    showKit(name);
    return [...document.querySelectorAll('*')].map(({ localName }) => localName);
  });
  expect(docs.components.map(({ tag }) => tag).filter((tag) => !shown.includes(tag))).toEqual([]);
});

/** One element alone: npx vitest run kit-page -t vorno-card */
describe.each(elementNames)('%s', (name) => {
  it.each([
    ['light', 1280],
    ['dark', 320],
  ])('can be read and used, %s and %i pixels wide', async (theme, width) => {
    await page.viewport(width, 900);
    showKit(name);
    await document.querySelector('vorno-theme-provider')!.setPreferredTheme(theme);
    const elements = [...document.querySelectorAll<HTMLVornoTextElement>('main *')];
    await Promise.all(elements.map((element) => element.componentOnReady?.()));
    await document.fonts.ready;

    expect(document.documentElement.scrollWidth).toBe(width);
    showRenderedChildren();
    const { violations } = await axe.run(document.body, { resultTypes: ['violations'] });
    expect(
      violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target.join(' ')}`)),
    ).toEqual([]);

    // The header stays in view, and would be in every photo.
    document.querySelector('header')?.remove();
    const main = document.querySelector('main')!;
    await page.viewport(width, main.offsetHeight + 100);
    await page.screenshot({ element: main, path: `../dist/photos/${name}-${theme}-${width}.png` });
  });
});
