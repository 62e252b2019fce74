import { withImageUrls } from './body-images';
import { hasBodyContent, type RichTextOp, sanitizeOps } from './formatted-body';

const text: RichTextOp = { insert: 'Hello', attributes: { bold: true } };
const image = (id: string): RichTextOp => ({
  insert: { image: { id, url: 'blob:x', uploading: 'yes' } },
  attributes: { link: 'x' },
});

describe('formatted body', () => {
  it('is sent with its attached pictures by id and its videos without a query', () => {
    const rejectedVideo = { insert: { video: undefined } };
    const ops = [text, image('f'), image('17'), { insert: { video: 'https://v/1?a=1&b=?' } }, rejectedVideo];

    expect(sanitizeOps(ops, [{ id: 'f' }])).toEqual([
      text,
      { insert: { image: { id: 'f' } } },
      { insert: '' },
      { insert: { video: 'https://v/1' } },
      rejectedVideo,
    ]);
    expect(sanitizeOps(undefined, [])).toBeUndefined();
  });

  it('is read with an address for each picture', () => {
    expect(withImageUrls([text, image('f')], (id) => `tasks/t/${id}`)).toEqual([
      text,
      { insert: { image: { id: 'f', url: '/media/tasks/t/f?width=500' } } },
    ]);
  });

  it.each([
    { content: { text: 'x' }, expected: true },
    { content: { text: '' }, expected: false },
    { content: { text: '', ops: [image('f'), { insert: '\n' }] }, expected: false },
    { content: { text: '', ops: [{ insert: { video: 'https://v/1' } }] }, expected: true },
  ])('has content: $expected ($content)', ({ content, expected }) => {
    expect(hasBodyContent(content)).toBe(expected);
  });
});
