import { expect, it } from 'vitest';
import { render } from '../../testing/render';

const file = (text: string) => `data:text/plain,${encodeURIComponent(text)}`;
const messageOf = (viewer: Element) => viewer.shadowRoot!.querySelector('vorno-inline-error')?.message;

it('shows the latest text, and keeps it when the next one is missing', async () => {
  const viewer = await render<HTMLVornoFileViewerTextElement>(
    `<vorno-file-viewer-text file="${file('first')}"></vorno-file-viewer-text>`,
  );
  const text = () => viewer.shadowRoot!.querySelector('pre')!.textContent;
  viewer.file = file('second');
  await expect.poll(text).toBe('second');
  viewer.file = '/missing/file.txt';
  await expect.poll(() => messageOf(viewer)).toBe('File could not be loaded.');
  expect(text()).toBe('second');
});

it.each([
  ['a,007\n\n"b, c",1.50\n', 'a 007|b, c 1.50'],
  ['one column\nonly', 'one column|only'],
])('shows the table of %j', async (text, rows) => {
  const viewer = await render(`<vorno-file-viewer-csv file="${file(text)}"></vorno-file-viewer-csv>`);
  await expect
    .poll(() =>
      [...viewer.shadowRoot!.querySelectorAll('tr')]
        .map(({ cells }) => [...cells].map(({ textContent }) => textContent).join(' '))
        .join('|'),
    )
    .toBe(rows);
});

it('says when a table is none', async () => {
  const viewer = await render(`<vorno-file-viewer-csv file="${file('a,"b\n')}"></vorno-file-viewer-csv>`);
  await expect.poll(() => messageOf(viewer)).toBe('File could not be loaded.');
});
