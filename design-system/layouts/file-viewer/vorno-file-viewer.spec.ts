import { expect, it, vi } from 'vitest';
import { pdf } from '../../kit-page/examples';
import { render } from '../../testing/render';

const show = (attributes: string) =>
  render<HTMLVornoFileViewerElement>(`<vorno-file-viewer ${attributes}></vorno-file-viewer>`);
const shownBy = (viewer: Element) => viewer.shadowRoot!.querySelector('.file-viewer')!.firstElementChild;

it.each([
  ['image/svg+xml', 'vorno-file-viewer-image'],
  ['video/mp4', 'vorno-file-viewer-video'],
  ['audio/mpeg', 'vorno-file-viewer-audio'],
  ['text/plain', 'vorno-file-viewer-text'],
  ['text/csv', 'vorno-file-viewer-csv'],
  ['application/pdf', 'vorno-file-viewer-pdf'],
  ['TEXT/PLAIN', 'vorno-inline-error'],
  ['', undefined],
])('shows the type "%s" by %s', async (type, element) => {
  const viewer = await show(`type="${type}"`);
  expect(shownBy(viewer)?.localName).toBe(element);
});

it('plays another film than before when it gets one', async () => {
  const viewer = await show('type="video/mp4" file="/first.mp4"');
  const film = () => shownBy(viewer)?.shadowRoot?.querySelector('video');
  await expect.poll(() => film()?.currentSrc).toContain('/first.mp4');
  viewer.file = '/second.mp4';
  await expect.poll(() => film()?.currentSrc).toContain('/second.mp4');
});

it('shows the controls of a sound', async () => {
  const viewer = await show('type="audio/wav" file="/sample.wav"');
  const player = () => shownBy(viewer)?.shadowRoot?.querySelector('audio');
  await expect.poll(() => player()?.offsetHeight).toBeGreaterThan(40);
});

it('shows nothing until it is active, and then tells about the pages of a PDF', async () => {
  const viewer = await show(`type="application/pdf" active="false" style="height: 400px" file="${pdf(2)}"`);
  expect(shownBy(viewer)).toBeNull();
  const pages = new Promise((resolve) => {
    viewer.addEventListener('visiblePagesChange', (event) => resolve(event.detail));
  });
  viewer.active = true;
  expect(await pages).toEqual([1]);
});

it('downloads a file under its own name, and no answer that is a failure', async () => {
  const viewer = await show('file="/files/J%C3%BCrgen%20100%25.pdf?version=2/3"');
  const saved = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (
    this: HTMLAnchorElement,
  ) {
    expect(this.download).toBe('Jürgen 100%.pdf');
  });
  const answer = vi.spyOn(window, 'fetch').mockResolvedValue(new Response('missing', { status: 404 }));
  await expect(viewer.download()).rejects.toThrow('404');
  expect(saved).not.toHaveBeenCalled();
  answer.mockResolvedValue(new Response('report'));
  await viewer.download();
  expect(saved).toHaveBeenCalledOnce();
});
