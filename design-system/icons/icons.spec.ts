import { expect, it } from 'vitest';
import { render } from '../testing/render';
import { artwork } from './artwork';

const svgOf = (icon: Element) => icon.shadowRoot!.querySelector('svg')!;

it('loads one file for the one icon of a page', async () => {
  performance.clearResourceTimings();
  await render('<vorno-icon-check-circle></vorno-icon-check-circle>');

  const files = performance.getEntriesByType('resource').map(({ name }) => name);
  expect(files.filter((file) => file.includes('/dist/'))).toEqual([
    expect.stringContaining('vorno-icon-check-circle'),
  ]);
});

it.each([
  [16, 16, 1],
  [20, 24, 1],
  [24, 24, 1],
  [28, 28, 1],
  [32, 32, 0],
])('draws an icon of size %i on the grid of %i', async (size, grid, paths) => {
  const icon = await render('<vorno-icon-check-circle size="16"></vorno-icon-check-circle>');
  icon.setAttribute('size', `${size}`);

  await expect
    .poll(() => [...svgOf(icon).attributes].map(({ name, value }) => [name, value]))
    .toEqual([
      ['class', `vorno-icon vorno-icon--size-${size}`],
      ['fill', 'none'],
      ['height', `${size}`],
      ['part', 'icon'],
      ['viewBox', `0 0 ${grid} ${grid}`],
      ['width', `${size}`],
      ['xmlns', 'http://www.w3.org/2000/svg'],
    ]);
  expect(svgOf(icon).children).toHaveLength(paths);
});

it('fits the artwork of every icon and size to its grid', async () => {
  for (const name of Object.keys(artwork)) {
    for (const size of [16, 24, 28]) {
      const icon = await render(`<vorno-icon-${name} size="${size}"></vorno-icon-${name}>`);
      const { x, y, width, height } = svgOf(icon).getBBox();
      expect(Math.min(x, y), name).toBeGreaterThan(0);
      expect(Math.max(x + width, y + height), name).toBeLessThan(size);
      expect(Math.max(width, height), name).toBeGreaterThan(size / 4);
    }
  }
});
