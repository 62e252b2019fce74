import { getFilesFromEvent, hasOnlyFiles } from './files-from-event';

const file = new File(['x'], 'x.txt');
const text = { kind: 'string', getAsFile: () => null };
const item = (isDirectory: boolean) => ({
  kind: 'file',
  getAsFile: () => file,
  webkitGetAsEntry: () => ({ isDirectory }),
});

describe('getFilesFromEvent', () => {
  it.each([
    ['a file input', { target: { files: [file] } }, [file]],
    ['a file input without a choice', { target: { files: null } }, []],
    ['a drop with a folder', { dataTransfer: { items: [item(true), item(false)] } }, [file]],
    ['a paste', { clipboardData: { items: [text, item(false)] } }, [file]],
    ['a paste of text', { clipboardData: { items: [text] } }, []],
  ])('reads %s', (_, event, files) => {
    expect(getFilesFromEvent(event as unknown as Event)).toEqual(files);
  });
});

describe('hasOnlyFiles', () => {
  it.each([
    { items: [item(false)], plainText: '', isTrue: true },
    { items: [item(false)], plainText: 'x.txt', isTrue: true },
    { items: [item(false)], plainText: '\r\n ', isTrue: true },
    { items: [item(false)], plainText: 'x.txt is the plan', isTrue: false },
    { items: [text], plainText: '', isTrue: false },
  ])('$items.0.kind with "$plainText": $isTrue', ({ items, plainText, isTrue }) => {
    const event = { clipboardData: { items, getData: () => plainText } };
    expect(hasOnlyFiles(event as unknown as ClipboardEvent)).toBe(isTrue);
  });
});
