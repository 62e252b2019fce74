import { expect, it } from 'vitest';
import { render } from '../../testing/render';

const boxOf = (card: Element) => card.shadowRoot!.querySelector<HTMLElement>('.card')!;

it('is a link only when it has an address that runs no script', async () => {
  const card = await render('<vorno-card href="/posts" link-target="_blank"></vorno-card>');
  expect(boxOf(card)).toMatchObject({
    localName: 'a',
    pathname: '/posts',
    target: '_blank',
    rel: 'noreferrer',
  });

  const unsafe = await render('<vorno-card href="javascript:alert(1)"></vorno-card>');
  expect(boxOf(unsafe).localName).toBe('div');
});

it.each([
  ['l', '16px'],
  ['0', '0px'],
  ['3px', '3px'],
  ['no length', '12px'],
])('with the radius "%s" has corners of %s', async (radius, expected) => {
  const card = await render(`<vorno-card border-radius="${radius}"></vorno-card>`);
  expect(getComputedStyle(boxOf(card)).borderTopLeftRadius).toBe(expected);
});

it('makes room for a picture while it has one, and cuts it to its proportions', async () => {
  const card = await render<HTMLVornoCardElement>(
    '<vorno-card image-aspect-ratio="2/1" style="width: 200px"></vorno-card>',
  );
  const emptyHeight = card.clientHeight;

  card.innerHTML = '<svg slot="image" viewBox="0 0 10 90"></svg>';
  await expect.poll(() => card.clientHeight).toBe(emptyHeight + 99);

  card.href = '/posts';
  await expect.poll(() => boxOf(card).localName).toBe('a');
  card.elevated = true;
  await expect.poll(() => boxOf(card).className).toContain('card--elevated');
  expect(card.clientHeight).toBe(emptyHeight + 99);

  card.innerHTML = '';
  await expect.poll(() => card.clientHeight).toBe(emptyHeight);
});

it('fills the height of its surroundings', async () => {
  const surroundings = await render(
    '<div style="height: 300px"><vorno-card height="100%"></vorno-card></div>',
  );
  expect(boxOf(surroundings.firstElementChild!).offsetHeight).toBe(300);
});
