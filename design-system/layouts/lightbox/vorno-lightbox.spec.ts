import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { each, picture } from '../../kit-page/examples';
import { render } from '../../testing/render';

let lightbox: HTMLVornoLightboxElement;
const part = (selector: string) => lightbox.shadowRoot!.querySelector<HTMLElement>(selector)!;
const slides = () => [...lightbox.children] as HTMLVornoFileViewerElement[];
const current = () => slides().findIndex((slide) => slide.ariaHidden !== 'true');
const active = () => slides().flatMap(({ active: isActive }, index) => (isActive ? [index] : []));
const slide = `<vorno-file-viewer type="image/svg+xml" file="${picture(300, 200)}"></vorno-file-viewer>`;

beforeEach(async () => {
  await page.viewport(1200, 800);
  lightbox = await render(
    `<vorno-lightbox label="Pictures">${each([1, 2, 3, 4, 5], () => slide)}</vorno-lightbox>`,
  );
  await lightbox.open();
});

/** By so much of a slide's width, and lets go outside of the lightbox. */
function drag(width: number) {
  const send = (target: EventTarget, type: string, clientX: number) =>
    target.dispatchEvent(new MouseEvent(type, { clientX, bubbles: true, composed: true, cancelable: true }));
  send(slides()[current()]!, 'mousedown', 500);
  send(slides()[current()]!, 'mousemove', 500 + width * slides()[0]!.offsetWidth);
  send(window, 'mouseup', 0);
}

it('goes on when a slide is dragged far enough, unless it holds an enlarged image', async () => {
  const seen = [-0.25, -0.15, 0.25, 0.25].map((width) => {
    drag(width);
    return current();
  });
  expect(seen).toEqual([1, 1, 0, 0]);
  const image = () => slides()[0]!.shadowRoot!.querySelector('vorno-file-viewer-image');
  await expect.poll(() => image()?.shadowRoot?.querySelector('img')?.complete).toBe(true);
  await userEvent.dblClick(image()!);
  expect(await image()!.getZoom()).toBe(2);
  slides()[0]!.dispatchEvent(new MouseEvent('mousedown', { clientX: 500, bubbles: true }));
  await image()!.getZoom();
  slides()[0]!.dispatchEvent(new MouseEvent('mousemove', { clientX: 0, bubbles: true }));
  window.dispatchEvent(new MouseEvent('mouseup'));
  expect(current()).toBe(0);
});

it('is led by keys from the first slide to the last, and loads only what is near', async () => {
  expect(active()).toEqual([0, 1]);
  await userEvent.keyboard('{ArrowLeft}{ArrowRight}{ArrowRight}');
  expect(current()).toBe(2);
  await expect.poll(active).toEqual([1, 2, 3]);
  const next = part('[aria-label="Next slide"]');
  next.focus();
  await userEvent.keyboard('{Enter}{Enter}');
  await expect.poll(() => next).toBeDisabled();
  await userEvent.keyboard('{ArrowLeft}');
  expect(current()).toBe(3);
});

it('keeps its slide when others come or go', async () => {
  await lightbox.activateSlide(2);
  lightbox.firstElementChild!.remove();
  await expect.poll(active).toEqual([0, 1, 2]);
  expect(current()).toBe(1);
  lightbox.innerHTML = slide;
  await expect.poll(active).toEqual([0]);
});

it('stays when it is opened while it closes', async () => {
  await userEvent.keyboard('{Escape}');
  await lightbox.open();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(part('#lightbox')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => part('#lightbox').ariaHidden).toBe('true');
});
