import axe from 'axe-core';
import { describe, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import docs from '../dist/docs.json';
import { querySelectorAllDeep } from '../foundation/dom/query-selector-all-deep';
import { allReady } from '../testing/all-ready';
import { showRenderedChildren } from '../testing/show-rendered-children';
import { closedExamples, elementNames, showKit } from './kit-page';
import './kit-page.css';

/** Frames of whole pages have a main part of their own, inside that of the kit's page. */
const rules = Object.fromEntries(
  ['landmark-main-is-top-level', 'landmark-no-duplicate-main', 'landmark-unique'].map((rule) => [
    rule,
    { enabled: false },
  ]),
);

it('has an example of every element', async () => {
  const shown = new Set<string>();
  for (const name of elementNames) {
    await showKit(name);
    document.querySelectorAll('*').forEach(({ localName }) => shown.add(localName));
  }
  expect(docs.components.map(({ tag }) => tag).filter((tag) => !shown.has(tag))).toEqual([]);
});

/** One element alone: npx vitest run kit-page -t vorno-card */
describe.each([...elementNames, ...closedExamples])('%s', (address) => {
  it.each([
    ['light', 1280],
    ['dark', 320],
  ])('can be read and used, %s and %i pixels wide', async (theme, width) => {
    await page.viewport(width, 900);
    await showKit(address);
    await document.querySelector('vorno-theme-provider')!.setPreferredTheme(theme);
    await allReady(document.body);
    await document.fonts.ready;
    if (closedExamples.includes(address)) {
      await expect.poll(() => querySelectorAllDeep(document.body, ':popover-open')).not.toEqual([]);
    }

    expect(document.documentElement.scrollWidth).toBe(width);
    // What has just opened may still be on its way.
    await expect.poll(findFaults).toEqual([]);
    // The header stays in view, and would be in every photo.
    document.querySelector('header')?.remove();
    const main = document.querySelector('main')!;
    if (main.offsetHeight > innerHeight) {
      await page.viewport(width, main.offsetHeight + 100);
    }
    const photo = address.replaceAll(/\W+/g, '-');
    await page.screenshot({ element: main, path: `../dist/photos/${photo}-${theme}-${width}.png` });
  });
});

async function findFaults(): Promise<string[]> {
  showRenderedChildren();
  const { violations } = await axe.run(document.body, { resultTypes: ['violations'], rules });
  return violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target.join(' ')}`));
}
