import { getFilesFromEvent } from './files-from-event';

describe('getFilesFromEvent', () => {
  const file = new File(['x'], 'x.txt');
  const text = { kind: 'string', getAsFile: () => null };

  it.each([
    ['a file input', { target: { files: [file] } }, [file]],
    ['a file input without a choice', { target: { files: null } }, []],
    ['a drop', { target: document.body, dataTransfer: { files: [file] } }, [file]],
    ['a paste', { clipboardData: { items: [text, { kind: 'file', getAsFile: () => file }] } }, [file]],
    ['a paste of text', { clipboardData: { items: [text] } }, []],
  ])('reads %s', (_, event, files) => {
    expect(getFilesFromEvent(event as unknown as Event)).toEqual(files);
  });
});
