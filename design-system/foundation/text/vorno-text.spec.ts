import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';

const long = 'Everybody who works at the new site gets a parking permit this week. '.repeat(3);

it.each([
  ['vorno-text', 'truncate', 1],
  ['vorno-text', 'truncate lines="2"', 2],
  ['vorno-text', 'lines="3"', 3],
  ['vorno-heading', 'truncate', 1],
  ['vorno-heading', 'truncate lines="2"', 2],
])('%s with %s ends after line %i', async (tag, attributes, lines) => {
  const element = await render<HTMLElement>(
    `<${tag} ${attributes} text="${long}" style="width: 200px">${tag === 'vorno-text' ? long : ''}</${tag}>`,
  );
  const { lineHeight } = getComputedStyle(element.querySelector('.text, .heading')!);
  expect(element.offsetHeight).toBe(lines * parseFloat(lineHeight));
});

it.each(['vorno-text', 'vorno-heading'])('%s shows an English text well in an Arabic page', async (tag) => {
  const edges = async (text: string) => {
    const element = await render<HTMLElement>(
      `<${tag} dir="rtl" text="${text}" truncate style="width: 200px">${tag === 'vorno-text' ? text : ''}</${tag}>`,
    );
    const range = document.createRange();
    range.selectNodeContents(element.querySelector('.text, .heading')!);
    const { left, right } = range.getBoundingClientRect();
    return { left: left - element.offsetLeft, right: right - element.offsetLeft };
  };
  expect(await edges(long)).toMatchObject({ left: 0 });
  expect(await edges('Short')).toMatchObject({ right: 200 });
});

it('sets its text smaller on a desktop', async () => {
  const text = await render('<vorno-text>Text</vorno-text>');
  const sizes = [];
  for (const width of [800, 1200]) {
    await page.viewport(width, 600);
    const { fontSize, lineHeight } = getComputedStyle(text.querySelector('p')!);
    sizes.push([fontSize, lineHeight]);
  }
  expect(sizes).toEqual([
    ['16px', '22px'],
    ['14px', '20px'],
  ]);
});

it('keeps its text while its tag changes', async () => {
  const text = await render<HTMLVornoTextElement>('<vorno-text>Some <b>text</b></vorno-text>');
  text.as = 'span';
  await expect.poll(() => text.querySelector('span')?.innerHTML).toContain('Some <b>text</b>');
  expect(text.querySelector('p')).toBeNull();
});
