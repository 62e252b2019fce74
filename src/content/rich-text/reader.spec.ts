import { type FormattedBody, insertOp } from '@kavo/model/rich-text/formatted-body';
import { drawDocument } from './draw-document';
import { linkAddress } from './link-address';

const draw = (body: FormattedBody, withMedia = true) => {
  const host = document.createElement('div');
  host.append(drawDocument(body, { withMedia, imageText: 'Photo', showMoreText: 'Show more' }));
  return host;
};
const item = (text: string, list: string, indent?: number) => [
  insertOp(text),
  insertOp('\n', { list, indent }),
];

describe('a document that is read', () => {
  it('nests its lists by their indents', () => {
    const host = draw([
      ...item('a', 'ordered'),
      ...item('b', 'bullet', 2),
      ...item('c', 'bullet', 1),
      ...item('d', 'ordered'),
      ...item('e', 'bullet'),
      insertOp('f\n'),
    ]);
    const outline = host.innerHTML.replace(/<(\/?)(\w+)[^>]*>/g, '<$1$2>');

    expect(outline).toBe(
      '<ol><li>a<ul><li>b</li></ul><ul><li>c</li></ul></li><li>d</li></ol><ul><li>e</li></ul><p>f</p>',
    );
  });

  it('numbers its items as the editor does, whatever stands between them', () => {
    const host = draw([
      ...item('1', 'ordered'),
      ...item('a note', 'bullet'),
      ...item('2', 'ordered'),
      ...item('1', 'ordered', 1),
      ...item('a note', 'bullet', 1),
      { insert: { image: { id: 'f', url: '/media/f' } } },
      ...item('2', 'ordered', 1),
      ...item('3', 'ordered'),
      { insert: { image: { id: 'f', url: '/media/f' } } },
      // The author could have gone on here.
      ...item('', 'ordered'),
      insertOp('text\n'),
      ...item('1', 'ordered'),
    ]);
    const numbers = Array.from(host.querySelectorAll('ol'), ({ start, children }) =>
      Array.from(children, (_, index) => `${start + index}`),
    );
    const written = Array.from(host.querySelectorAll('ol'), ({ children }) =>
      Array.from(children, ({ firstChild }) => firstChild?.textContent),
    );

    expect(numbers).toEqual(written);
  });

  it('shows pictures and videos only where they are wanted', () => {
    const body: FormattedBody = [
      insertOp('before'),
      { insert: { image: { id: 'f', url: '/media/f' } } },
      { insert: { video: 'https://player.vimeo.com/video/4711' } },
      insertOp('\n'),
    ];

    expect(Array.from(draw(body).children, ({ tagName }) => tagName)).toEqual(['P', 'IMG', 'IFRAME']);
    expect(draw(body, false).innerHTML).not.toMatch(/img|iframe/);
  });

  it('is text, whatever it holds, with the link innermost', () => {
    const host = draw([insertOp('<img onerror=x>', { bold: true, link: 'https://a.example' })]);

    expect(host.querySelector('strong > a')?.textContent).toBe('<img onerror=x>');
    expect(host.querySelector('img')).toBeNull();
  });

  it('marks the coloured words that stand for its rest', () => {
    const marked = (text: string, color?: string) =>
      !!draw([insertOp(text, { color })]).querySelector('.kavo-ql-show-more');

    expect([marked('Show more', 'grey'), marked('Show more boxes', 'grey'), marked('Show more')]).toEqual([
      true,
      false,
      false,
    ]);
  });

  it.each([
    ['https://a.example/x?y', 'https://a.example/x?y'],
    ['mailto:ada@a.example', 'mailto:ada@a.example'],
    ['a.example:8080/x', 'http://a.example:8080/x'],
    ['javascript:alert(1)', undefined],
    [' java\nscript:alert(1)', undefined],
    ['data:text/html,x', undefined],
    ['7c1d2e3f-0000-4000-8000-000000000000', undefined],
  ])('links to %s: %s', (value, address) => {
    expect(linkAddress(value)).toBe(address);
  });
});
