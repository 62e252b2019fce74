/*
 * Tests the image viewer in a browser, with a picture of 300 by 200 pixels in a clipping box of
 * the same size that is rendered anew for every test. Wheel, pointer and touch events are mostly
 * made by hand and sent to the `img` in the shadow root. The outcome is read from `getZoom` and
 * from the boxes and styles that the browser computes.
 */
import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { picture } from '../../kit-page/examples';
import { render } from '../../testing/render';

let viewer: HTMLVornoFileViewerImageElement;
const image = () => viewer.shadowRoot!.querySelector('img')!;
/**
 * `composed` lets the event leave the shadow root; otherwise the listeners on the host would not
 * get it.
 */
const turn = (deltaY: number, clientX = 0) =>
  image().dispatchEvent(new WheelEvent('wheel', { deltaY, clientX, bubbles: true, composed: true }));
/**
 * The horizontal shift in pixels, which is 0 without a transform.
 */
const moved = () => new DOMMatrix(getComputedStyle(image()).transform).e;

beforeEach(async () => {
  const frame = await render(`
    <div style="display: flex; width: 300px; height: 200px; overflow: hidden">
      <vorno-file-viewer-image file="${picture(300, 200)}"></vorno-file-viewer-image>
    </div>`);
  viewer = frame.querySelector('vorno-file-viewer-image')!;
  await expect.poll(() => image().complete).toBe(true);
});

it('is zoomed by the wheel between its limits', async () => {
  const zooms = [];
  for (const deltaY of [-100, -100, -100, 250]) {
    turn(deltaY);
    zooms.push(await viewer.getZoom());
  }
  // The third turn stays at 3, the default of `maxZoom`, and the long turn back ends at 1 and not
  // below.
  expect(zooms).toEqual([2, 3, 3, 1]);
});

it('keeps what is pointed at under the pointer while the wheel turns on, also in small steps', () => {
  const { left, right } = viewer.parentElement!.getBoundingClientRect();
  // The place in the picture under a position, from 0 at its left edge to 1 at its right one, so
  // that it can be compared between zooms.
  const detailAt = (clientX: number) => {
    const shown = image().getBoundingClientRect();
    return (clientX - shown.left) / shown.width;
  };
  // Zooms around a point at the left first, so that the pointer then has to hold a detail while
  // the picture is already shifted.
  turn(-100, left + 10);
  const detail = detailAt(right - 10);
  for (let steps = 0; steps < 10; steps++) {
    turn(-10, right - 10);
  }
  expect(image().getBoundingClientRect().width).toBeCloseTo(3 * (right - left));
  expect(detailAt(right - 10)).toBeCloseTo(detail);
});

it('is moved only while it is zoomed, and no longer than the button is held, wherever that ends', async () => {
  const drag = (by: number) => {
    const send = (target: EventTarget, type: string, screenX: number) =>
      target.dispatchEvent(new PointerEvent(type, { screenX, bubbles: true, composed: true }));
    send(image(), 'pointerdown', 100);
    send(image(), 'pointermove', 100 + by);
    // The release goes to the body, as the button may be let go outside the image. The move to 300
    // after it must change nothing, so a drag by 20 has to end at 20.
    send(document.body, 'pointerup', 100 + by);
    send(image(), 'pointermove', 300);
  };
  drag(20);
  expect(moved()).toBe(0);
  await userEvent.dblClick(viewer);
  expect(await viewer.getZoom()).toBe(2);
  drag(20);
  expect(moved()).toBe(20);
  await viewer.resetZoom();
  expect(moved()).toBe(0);
});

it('is zoomed by two fingers, and snaps back when it is nearly plain', async () => {
  // The first distance puts two fingers down, the others move them, and the end comes without
  // touches.
  const pinch = (...distances: number[]) => {
    const send = (type: string, distance?: number) => {
      const touches = [0, distance ?? 0].map(
        (pageX, identifier) => new Touch({ identifier, pageX, pageY: 0, target: image() }),
      );
      image().dispatchEvent(
        new TouchEvent(type, {
          touches: distance ? touches : [],
          bubbles: true,
          composed: true,
          cancelable: true,
        }),
      );
    };
    distances.forEach((distance, index) => send(index ? 'touchmove' : 'touchstart', distance));
    send('touchend');
  };
  pinch(100, 150);
  expect(await viewer.getZoom()).toBe(1.5);
  // 1.5 times 65 / 100 is 0.975, just below the plain size, and exactly 1 is expected.
  pinch(100, 65);
  expect(await viewer.getZoom()).toBe(1);
});

it('says when it cannot be loaded', async () => {
  viewer.file = 'missing.png';
  await expect
    .poll(() => viewer.shadowRoot!.querySelector('vorno-inline-error')?.message)
    .toBe('File could not be loaded.');
});
