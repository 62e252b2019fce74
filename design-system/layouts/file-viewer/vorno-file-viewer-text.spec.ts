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

it.each([
  ['text/plain', [0x4d, 0xfc, 0x6c, 0x6c, 0x65, 0x72]],
  ['text/plain;charset=windows-1252', [0x4d, 0xfc, 0x6c, 0x6c, 0x65, 0x72]],
  ['text/plain;charset=utf-8', [0xff, 0xfe, ...[...'Müller'].flatMap((sign) => [sign.charCodeAt(0), 0])]],
])('reads a text of the type %s as it was written', async (type, bytes) => {
  const url = URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type }));
  const viewer = await render(`<vorno-file-viewer-text file="${url}"></vorno-file-viewer-text>`);
  await expect.poll(() => viewer.shadowRoot!.querySelector('pre')!.textContent).toBe('Müller');
});

it('draws of a long table what comes into view', async () => {
  const lines = Array.from({ length: 20_000 }, (_, index) => `${index},Row ${index}`).join('\n');
  const viewer = await render<HTMLElement>(
    `<vorno-file-viewer-csv file="${URL.createObjectURL(new Blob([lines]))}" style="height: 400px"></vorno-file-viewer-csv>`,
  );
  const table = viewer.shadowRoot!;
  const scroller = table.querySelector('.viewer__scroller')!;
  await expect.poll(() => table.querySelectorAll('tbody tr').length).toBeGreaterThan(500);
  const width = () => table.querySelector('table')!.getBoundingClientRect().width;
  const before = width();
  scroller.scrollTop = scroller.scrollHeight;
  await expect.poll(() => table.textContent).toContain('Row 19999');
  expect(table.querySelectorAll('tbody tr').length).toBeLessThan(3000);
  expect(Math.abs(width() - before)).toBeLessThan(10);
});

it('says when a table is none', async () => {
  const viewer = await render(`<vorno-file-viewer-csv file="${file('a,"b\n')}"></vorno-file-viewer-csv>`);
  await expect.poll(() => messageOf(viewer)).toBe('File could not be loaded.');
});
