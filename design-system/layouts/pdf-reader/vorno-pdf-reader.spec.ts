/*
 * Runs the reader in a real browser with a 40-page PDF, opened anew before each test. The tests
 * press its buttons by their labels and look at the outcome through shadow roots. As rendering,
 * loading and drawing take their time, most outcomes are polled for.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { pdf } from '../../kit-page/examples';
import { render } from '../../testing/render';

let reader: HTMLVornoPdfReaderElement;
/**
 * Gives undefined, not null, when nothing matches.
 */
const find = <Found extends Element>(selector: string) =>
  querySelectorAllDeep(reader, selector)[0] as Found | undefined;
/**
 * Without exact, "Scroll to page 3" would also match pages 30 to 39.
 */
const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
const zoom = () => find<HTMLSelectElement>('select')!.value;

beforeEach(async () => {
  await page.viewport(1200, 800);
  const frame = await render(
    `<div><button>Before</button><vorno-pdf-reader file="${pdf(40)}" label="Handbook"></vorno-pdf-reader></div>`,
  );
  // Gives the focus a place outside the reader to come back to.
  frame.querySelector('button')!.focus();
  reader = frame.querySelector('vorno-pdf-reader')!;
  await reader.open();
  // The page count shows that the document has loaded.
  await expect.poll(() => find('#pagination')?.textContent).toBe('1 / 40');
});

it('is read, enlarged and left by Escape, which gives the focus back', async () => {
  expect(zoom()).toBe('1');
  await press('Zoom in');
  await expect.poll(zoom).toBe('1.25');
  await userEvent.selectOptions(find<HTMLSelectElement>('select')!, 'auto');
  // From "auto" either zoom button leads to 1, not to a neighbouring step.
  await press('Zoom out');
  await expect.poll(zoom).toBe('1');

  await press('Toggle thumbnails');
  await expect.poll(() => find('canvas[data-page="1"][data-drawn]')).toBeTruthy();
  // Page 40 is far out of view, so its thumbnail must not have been drawn.
  expect(find('canvas[data-page="40"][data-drawn]')).toBeUndefined();
  await press('Scroll to page 3');
  await expect.poll(() => find('nav [aria-current]')?.ariaLabel).toBe('Scroll to page 3');

  // Its button leads no further then, and must not keep the keys.
  await userEvent.selectOptions(find<HTMLSelectElement>('select')!, '0.75');
  await press('Zoom out');
  await expect.poll(zoom).toBe('0.5');
  await userEvent.keyboard('{Escape}{Escape}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Before');
  await expect.poll(() => find('vorno-file-viewer-pdf')).toBeUndefined();
});

it('says when the download has failed, until it is tried again', async () => {
  const answer = vi.spyOn(window, 'fetch').mockResolvedValue(new Response('', { status: 500 }));
  // Keeps a link clicked by script from saving a file.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
  const download = () => page.getByRole('menuitem', { name: 'Download PDF' }).click();
  const message = () => find<HTMLVornoInlineErrorElement>('vorno-inline-error')?.message;
  await press('Open file menu');
  await download();
  await expect.poll(message).toBe('File could not be loaded.');
  answer.mockResolvedValue(new Response('handbook'));
  // The menu is still open after the failure, so it isn't opened again.
  await download();
  await expect.poll(message).toBeUndefined();
});

it('fits the pages to the width of a phone, also of one that is turned upright', async () => {
  await press('Toggle thumbnails');
  await press('Toggle side by side view');
  // The resize must undo both toggles and set the zoom to "auto".
  await page.viewport(390, 800);
  await expect.poll(() => Math.round(find('#page-1')!.getBoundingClientRect().width)).toBeGreaterThan(370);
  await press('Full width');
  await expect.poll(() => Math.round(find('#page-1')!.getBoundingClientRect().width)).toBe(612);
});
