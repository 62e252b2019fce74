/*
 * Tests the PDF viewer in a browser, with documents that `pdf` makes for a given number of pages
 * and, if wanted, widths. `show` puts a viewer into a box of fixed size, records the events that
 * bubble up to it and returns once the viewer has activated, which happens after drawing as well
 * as after a failure. Pages are laid out and drawn later than the change that asks for them, so
 * checks that depend on this poll. Pages are 612 points wide unless a test says otherwise, and a
 * point is a pixel at zoom 1.
 */
import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { pdf } from '../../kit-page/examples';
import { render } from '../../testing/render';

type Viewer = HTMLVornoFileViewerPdfElement;

const find = (viewer: Viewer, selector: string) => viewer.shadowRoot!.querySelector<HTMLElement>(selector);
/**
 * Undefined while the viewer shows no page numbers, as during loading or after a failure.
 */
const counter = (viewer: Viewer) => find(viewer, '#pagination')?.textContent;
const widthOf = (viewer: Viewer, page: number) =>
  Math.round(find(viewer, `[data-page-number="${page}"]`)!.getBoundingClientRect().width);

/** 800 pixels wide; `seen` are the pages that it has told to be in view. */
async function show(attributes: string) {
  await page.viewport(1200, 800);
  const frame = await render<HTMLElement>('<div style="width: 800px; height: 600px"></div>');
  const seen: string[] = [];
  let activations = 0;
  // The listeners are on the frame before the viewer exists, so its first events are not missed.
  // Numbers are noted as text: pages 1 and 2 together become "1,2".
  frame.addEventListener('visiblePagesChange', (event) => seen.push(`${(event as CustomEvent).detail}`));
  frame.addEventListener('activate', () => activations++);
  frame.innerHTML = `<vorno-file-viewer-pdf ${attributes}></vorno-file-viewer-pdf>`;
  await expect.poll(() => activations).toBe(1);
  return { viewer: frame.firstElementChild as Viewer, seen };
}

it('draws the pages that are in view, however fast they come, and no others', async () => {
  const { viewer, seen } = await show(`file="${pdf(30)}"`);
  // Page 1 has to be told exactly once, and by itself.
  await expect.poll(() => [counter(viewer), seen]).toEqual(['1 / 30', ['1']]);
  const area = find(viewer, '.file-viewer-pdf__pages')!;
  // Jumps on with every frame, without waiting for the pages passed on the way to be drawn.
  for (const part of [0.3, 0.5, 0.8, 1]) {
    area.scrollTop = part * area.scrollHeight;
    await new Promise(requestAnimationFrame);
  }
  await expect.poll(() => seen.at(-1)).toBe('30');
  await expect.poll(() => counter(viewer)).toBe('30 / 30');
  expect(find(viewer, '#page-30 canvas')).toBeVisible();
  // A loose limit, well below the 30 pages: it shows that canvases don't pile up for pages out of
  // view.
  expect(viewer.shadowRoot!.querySelectorAll('canvas').length).toBeLessThan(15);

  viewer.file = pdf(2);
  await expect.poll(() => counter(viewer)).toBe('1 / 2');
  // The pages of the former document have to be gone, not just followed by the new ones.
  expect(viewer.shadowRoot!.querySelectorAll('[data-page-number]').length).toBe(2);
});

it('shows its document again after it was moved, or for a moment had another one', async () => {
  const { viewer, seen } = await show(`file="${pdf(2)}"`);
  const { file } = viewer;
  // Appending the viewer to its own parent takes it out and puts it back, so it closes and opens
  // its document again. The second change sets `file` twice before a render can come between, so
  // the document is reset although its address is the same in the end.
  const changes = [
    () => viewer.parentElement!.append(viewer),
    () => {
      viewer.file = pdf(3);
      viewer.file = file;
    },
  ];
  for (const change of changes) {
    // Emptied first, because the counter alone could still be the one from before the change.
    seen.length = 0;
    change();
    await expect.poll(() => [counter(viewer), seen.length > 0]).toEqual(['1 / 2', true]);
  }
});

it('shows pages as large as it is told, and pairs side by side', async () => {
  const { viewer } = await show(`file="${pdf(3)}" zoom="0.5"`);
  // Half of 612.
  expect(widthOf(viewer, 1)).toBe(306);
  viewer.zoom = 'auto';
  const { clientWidth } = find(viewer, '.file-viewer-pdf__pages')!;
  // A margin of 16 pixels stays free on both sides. `clientWidth` leaves out a scroll bar, so the
  // 800 pixels of the frame would be the wrong measure.
  await expect.poll(() => widthOf(viewer, 1)).toBe(clientWidth - 32);
  // Is no usable zoom and counts as 1, which gives the full 612 pixels.
  viewer.zoom = NaN;
  await expect.poll(() => widthOf(viewer, 1)).toBe(612);
  viewer.zoom = 0.5;
  viewer.viewMode = 'side-by-side';
  const box = (page: number) => find(viewer, `#page-${page}`)!.getBoundingClientRect();
  await expect.poll(() => box(2).left - box(1).right).toBeCloseTo(8, 0);
  // Page 2 is level with page 1, and page 3 begins the next row below page 1.
  expect([box(2).top, box(3).left]).toEqual([box(1).top, box(1).left]);
});

it('makes each page as wide as itself, whatever the others are', async () => {
  const { viewer } = await show(`file="${pdf(3, (number) => (number === 2 ? 1224 : 612))}" zoom="auto"`);
  const { clientWidth } = find(viewer, '.file-viewer-pdf__pages')!;
  const widths = () => [1, 2, 3].map((number) => widthOf(viewer, number));
  // Each page is fitted by itself: the second, with 1224 points, is scaled half as much as the
  // others to reach the same width.
  await expect.poll(widths).toEqual([1, 2, 3].map(() => clientWidth - 32));
  viewer.zoom = 0.5;
  await expect.poll(widths).toEqual([306, 612, 306]);
});

it('begins with its first page in the middle, also when a later one is wider than the viewer', async () => {
  const { viewer } = await show(`file="${pdf(3, (number) => (number === 2 ? 1224 : 612))}"`);
  // The wide page has to have its size first, since it is what could push the first page out of
  // the middle.
  await expect.poll(() => widthOf(viewer, 2)).toBe(1224);
  const { clientWidth } = find(viewer, '.file-viewer-pdf__pages')!;
  const beside = () =>
    find(viewer, '#page-1')!.getBoundingClientRect().left - viewer.getBoundingClientRect().left;
  // A precision of -1 allows for a difference of less than 5 pixels.
  await expect.poll(beside).toBeCloseTo((clientWidth - 612) / 2, -1);
});

it('has nothing against what is dragged over its page', async () => {
  await show(`file="${pdf(1)}"`);
  const failures: string[] = [];
  // What a listener throws does not come out of `dispatchEvent`; the browser reports it as an
  // `error` event on the window, so it has to be caught there.
  const note = (event: ErrorEvent) => {
    event.preventDefault();
    failures.push(event.message);
  };
  addEventListener('error', note);
  const dataTransfer = new DataTransfer();
  dataTransfer.setData('text/plain', 'Gate 4');
  document.dispatchEvent(new DragEvent('dragover', { dataTransfer }));
  // Dispatching runs the listeners at once, so whatever they throw has been noted by now.
  removeEventListener('error', note);
  expect(failures).toEqual([]);
});

it('turns single pages between the first and the last', async () => {
  const { viewer, seen } = await show(`file="${pdf(5)}" single-page-mode`);
  // 99 ends at the last page, 5, one back is 4, and 0 ends at the first.
  const pages = [() => viewer.setPage(99), () => viewer.previousPage(), () => viewer.setPage(0)];
  for (const turn of pages) {
    const { length } = seen;
    await turn();
    // Waits until the page is drawn and told; turning on too early could skip its event.
    await expect.poll(() => seen.length).toBeGreaterThan(length);
  }
  expect(seen.slice(-3)).toEqual(['5', '4', '1']);
  await expect.poll(() => counter(viewer)).toBe('1 / 5');
});

it('prints every page, and draws them in small', async () => {
  const { viewer } = await show(`file="${pdf(3)}"`);
  const [thumbnail, ...others] = await viewer.getThumbnails();
  // Without a width, a thumbnail has the plain size of its page, one pixel for a point.
  expect([thumbnail!.width, thumbnail!.height, others.length]).toEqual([612, 792, 2]);
  // Catches the frame that printing adds to the body and replaces its `print` as soon as it has
  // loaded, so that no dialog opens and the printed document can be looked at.
  const printed = new Promise<Document>((resolve) => {
    new MutationObserver(([change]) => {
      const frame = change!.addedNodes[0] as HTMLIFrameElement;
      frame.addEventListener('load', () => {
        frame.contentWindow!.print = () => resolve(frame.contentDocument!);
      });
    }).observe(document.body, { childList: true });
  });
  await viewer.print();
  const { images, title } = await printed;
  // One image for each page, and the address of the file as the title.
  expect([images.length, title]).toEqual([3, viewer.file]);
});

/** The same document, which asks for a password. */
const locked = atob(pdf(1).split(',')[1]!).replace(
  '/Root',
  `/ID [<00> <00>] /Encrypt << /Filter /Standard /V 1 /R 2 /P -4 /O <${'0'.repeat(64)}> /U <${'0'.repeat(64)}> >> /Root`,
);

// Opening fails at a different point in each case, but the user sees the same message.
it.each([
  ['a missing document', '/missing.pdf'],
  ['a broken one', 'data:application/pdf,broken'],
  ['a protected one', `data:application/pdf;base64,${btoa(locked)}`],
])('says that %s cannot be loaded', async (_, file) => {
  const { viewer } = await show(`file="${file}"`);
  await expect
    .poll(() => find(viewer, 'vorno-inline-error'))
    .toHaveProperty('message', 'File could not be loaded.');
  // Asking for thumbnails does not fail then: the page count has stayed 0, so the list is empty.
  expect([counter(viewer), await viewer.getThumbnails()]).toEqual([undefined, []]);
});
