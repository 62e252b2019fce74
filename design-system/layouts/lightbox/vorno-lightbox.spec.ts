import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { each, pdf, picture } from '../../kit-page/examples';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { render } from '../../testing/render';

let lightbox: HTMLVornoLightboxElement;
const part = (selector: string) => lightbox.shadowRoot!.querySelector<HTMLElement>(selector)!;
const slides = () => [...lightbox.children] as HTMLVornoFileViewerElement[];
const current = () => slides().findIndex((slide) => slide.ariaHidden !== 'true');
const active = () => slides().flatMap(({ active: isActive }, index) => (isActive ? [index] : []));
const slide = `<vorno-file-viewer type="image/svg+xml" file="${picture(300, 200)}"></vorno-file-viewer>`;

async function show(content: string) {
  lightbox = await render(`<vorno-lightbox label="Pictures">${content}</vorno-lightbox>`);
  await lightbox.open();
}

beforeEach(async () => {
  await page.viewport(1200, 800);
  await show(each([1, 2, 3, 4, 5], () => slide));
});

/** By so much of a slide's width, and lets go outside of the lightbox. */
function drag(width: number) {
  const send = (target: EventTarget, type: string, clientX: number) =>
    target.dispatchEvent(new MouseEvent(type, { clientX, bubbles: true, composed: true, cancelable: true }));
  send(slides()[current()]!, 'mousedown', 500);
  send(slides()[current()]!, 'mousemove', 500 + width * slides()[0]!.offsetWidth);
  send(window, 'mouseup', 0);
}

async function enlarge(index: number) {
  const image = () => slides()[index]!.shadowRoot!.querySelector('vorno-file-viewer-image');
  await expect.poll(() => image()?.shadowRoot?.querySelector('img')?.complete).toBe(true);
  await userEvent.dblClick(image()!);
  return image()!;
}

it('goes on when a slide is dragged far enough, unless it holds an enlarged image', async () => {
  const seen = [-0.25, -0.15, 0.25, 0.25].map((width) => {
    drag(width);
    return current();
  });
  expect(seen).toEqual([1, 1, 0, 0]);
  const image = await enlarge(0);
  expect(await image.getZoom()).toBe(2);
  slides()[0]!.dispatchEvent(new MouseEvent('mousedown', { clientX: 500, bubbles: true }));
  await image.getZoom();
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

it('shows every slide also on a page that is read from right to left', async () => {
  lightbox.dir = 'rtl';
  await lightbox.activateSlide(1);
  await expect.poll(() => slides()[1]!.getBoundingClientRect().left).toBe(0);
});

it('shows texts and PDFs, which fingers can scroll; the Tab key leads to none that is out of sight', async () => {
  const lines = encodeURIComponent('A line\n'.repeat(200));
  await show(`
    <vorno-file-viewer type="application/pdf" file="${pdf(2)}"></vorno-file-viewer>
    <vorno-file-viewer type="text/plain" file="data:text/plain,${lines}"></vorno-file-viewer>
    ${slide}`);
  const find = (selector: string) => querySelectorAllDeep(lightbox, selector)[0] as HTMLElement | undefined;
  await expect.poll(() => find('#pagination')?.textContent).toBe('1 / 2');
  await expect.poll(() => find('pre')?.textContent).toContain('A line');

  /** Whether a finger that goes so far leaves its slide in place. */
  const scrolls = (clientX: number, clientY: number) => {
    const target = find('pre')!;
    const send = (type: string, at: { clientX: number; clientY: number }) => {
      const touches = [new Touch({ identifier: 1, target, ...at })];
      const event = new TouchEvent(type, { touches, bubbles: true, composed: true, cancelable: true });
      return target.dispatchEvent(event);
    };
    send('touchstart', { clientX: 0, clientY: 0 });
    const isLeft = send('touchmove', { clientX, clientY });
    send('touchcancel', { clientX, clientY });
    return isLeft;
  };
  await lightbox.activateSlide(1);
  expect([scrolls(5, -50), scrolls(5, 50), scrolls(-50, 5)]).toEqual([true, false, false]);

  await lightbox.activateSlide(2);
  for (let tabs = 0; tabs < 5; tabs++) {
    await userEvent.keyboard('{Tab}');
    expect(document.activeElement).toBe(lightbox);
  }
});

it('plays a film by itself only while it is in view', async () => {
  await show(`
    ${slide}
    <vorno-file-viewer autoplay file="/sample.webm" type="video/webm"></vorno-file-viewer>
    ${slide}`);
  const film = () => querySelectorAllDeep(lightbox, 'video')[0] as HTMLVideoElement | undefined;
  await expect.poll(() => film()?.readyState).toBe(HTMLMediaElement.HAVE_ENOUGH_DATA);
  expect(film()!.currentTime).toBe(0);
  film()!.muted = true;
  await lightbox.activateSlide(1);
  await expect.poll(() => film()!.currentTime).toBeGreaterThan(0);
  drag(-0.25);
  // The browser ends the drag by a click, which would start the film again.
  expect(film()!.dispatchEvent(new MouseEvent('click', { cancelable: true, composed: true }))).toBe(false);
  expect([current(), film()!.paused]).toEqual([2, true]);
});

it('keeps its slide when others come or go, enlarged as it is', async () => {
  await lightbox.activateSlide(2);
  const image = await enlarge(2);
  lightbox.firstElementChild!.remove();
  await expect.poll(active).toEqual([0, 1, 2]);
  expect([current(), await image.getZoom()]).toEqual([1, 2]);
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
