import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const slides = (count: number) =>
  Array.from(
    { length: count },
    (_, index) => `<vorno-carousel-slide id="${index + 1}">Slide</vorno-carousel-slide>`,
  );

const carousel = (count: number, attributes = '') =>
  `<vorno-carousel style="width: 600px" ${attributes}>${slides(count).join('')}</vorno-carousel>`;

/** The ids of the slides of each event. */
function recordChanges() {
  const changes: string[][] = [];
  document.body.addEventListener('activeSlidesChange', (event) => {
    changes.push((event as CustomEvent<Element[]>).detail.map(({ id }) => id));
  });
  return changes;
}

const distanceToStart = (id: string) =>
  document.getElementById(id)!.getBoundingClientRect().left -
  document.querySelector('vorno-carousel')!.offsetLeft;

const buttons = () =>
  page
    .getByRole('button')
    .elements()
    .map((button) => button.ariaLabel);

beforeEach(() => page.viewport(1000, 600));

it('scrolls to a slide even when asked before its code has loaded, and reports once', async () => {
  const changes = recordChanges();
  document.body.innerHTML = carousel(6);
  await document.querySelector('vorno-carousel')!.scrollToSlide('3');

  await expect.poll(() => changes).toEqual([['3', '4']]);
  expect(distanceToStart('3')).toBeCloseTo(24, 0);

  await document.querySelector('vorno-carousel')!.scrollToSlide('no slide');
  await document.querySelector('vorno-carousel')!.scrollToSlide('1');
  await expect
    .poll(() => changes)
    .toEqual([
      ['3', '4'],
      ['1', '2'],
    ]);
});

it('leaves the page where it is when it scrolls out of view', async () => {
  await render(`${carousel(6)}<div style="height: 3000px"></div>`);
  scrollTo(0, 2000);
  await document.querySelector('vorno-carousel')!.scrollToSlide('3');
  await expect.poll(() => distanceToStart('3')).toBeCloseTo(24, 0);
  expect(scrollY).toBe(2000);
});

it('offers the ways that are left to go, also in a dialog that grows when it opens', async () => {
  await render(`<div style="transform: scale(0)">${carousel(3)}</div>`);
  await expect.poll(buttons).toEqual(['Next slide']);
  document.querySelector('div')!.style.transform = '';
  await expect.poll(buttons).toEqual(['Next slide']);

  await userEvent.click(page.getByRole('button'));
  await expect.poll(buttons).toEqual(['Previous slide']);

  await userEvent.click(page.getByRole('button'));
  await expect.poll(buttons).toEqual(['Next slide']);
});

it.each(['ltr', 'rtl'])('goes around and around when asked to, %s', async (direction) => {
  const changes = recordChanges();
  await render(carousel(4, `loop-around dir="${direction}"`));

  await userEvent.click(page.getByRole('button', { name: 'Previous slide' }));
  await expect.poll(() => changes).toEqual([['3', '4']]);
  await userEvent.click(page.getByRole('button', { name: 'Next slide' }));
  await expect
    .poll(() => changes)
    .toEqual([
      ['3', '4'],
      ['1', '2'],
    ]);
});

it('shows the whole of a slide that the keyboard reaches', async () => {
  await page.viewport(320, 600);
  await render(carousel(3).replace('600px', '320px'));
  await userEvent.keyboard('{Tab}{Tab}');
  expect(document.activeElement?.id).toBe('2');
  await expect.poll(() => distanceToStart('2')).toBeCloseTo(16, 0);
});

it('lets the keyboard stop once at a slide whose card is a link, and shows the whole of it', async () => {
  await page.viewport(320, 600);
  const slide = (id: number) => `
    <vorno-carousel-slide id="${id}"><vorno-card href="#${id}"></vorno-card></vorno-carousel-slide>`;
  await render(`<vorno-carousel style="width: 320px">${[1, 2, 3].map(slide).join('')}</vorno-carousel>`);
  await expect.poll(() => document.getElementById('2')!.tabIndex).toBe(-1);
  await userEvent.keyboard('{Tab}{Tab}');
  expect(document.activeElement).toBe(document.getElementById('2')!.firstElementChild);
  await expect.poll(() => distanceToStart('2')).toBeCloseTo(16, 0);

  await page.viewport(1000, 600);
  await userEvent.click(page.getByRole('button', { name: 'Previous slide' }));
  await expect.poll(() => document.activeElement).toBe(document.getElementById('1')!.firstElementChild);
});

it('notices slides that come and go, and keeps its place', async () => {
  const changes = recordChanges();
  const element = await render<HTMLVornoCarouselElement>(carousel(3));
  await expect.poll(buttons).toEqual(['Next slide']);
  element.lastElementChild!.remove();
  await expect.poll(buttons).toEqual([]);
  element.insertAdjacentHTML('beforeend', slides(6).slice(2).join(''));
  await expect.poll(buttons).toEqual(['Next slide']);

  await element.scrollToSlide('3');
  await expect.poll(() => changes).toEqual([['3', '4']]);
  element.insertAdjacentHTML('afterbegin', '<vorno-carousel-slide id="0">Slide</vorno-carousel-slide>');
  await element.querySelector('vorno-carousel-slide')!.componentOnReady();
  expect(distanceToStart('3')).toBeCloseTo(24, 0);
});

it('shows what is put in front of an untouched carousel', async () => {
  const element = await render<HTMLVornoCarouselElement>(carousel(4));
  await expect.poll(buttons).toEqual(['Next slide']);
  element.insertAdjacentHTML('afterbegin', '<vorno-carousel-slide id="0">Slide</vorno-carousel-slide>');
  await expect.poll(() => distanceToStart('0')).toBeCloseTo(24, 0);
});

it('keeps the focus when the pressed button has nothing left to show', async () => {
  await render(carousel(3));
  await userEvent.click(page.getByRole('button'));
  await expect.poll(buttons).toEqual(['Previous slide']);
  expect(document.activeElement?.id).toBe('3');
});

it('has whole slides also with enlarged text', async () => {
  document.documentElement.style.fontSize = '200%';
  const changes = recordChanges();
  const element = await render<HTMLVornoCarouselElement>(carousel(3).replace('600px', '320px'));
  await element.scrollToSlide('2');
  await expect.poll(() => changes).toEqual([['2']]);
  document.documentElement.style.fontSize = '';
});
