import { isLongText, truncateDocument, truncateText } from './truncate-text';

describe('the text of a post in a feed', () => {
  it.each([
    { name: 'a text without blanks', text: 'a'.repeat(401), shown: `${'a'.repeat(399)}...` },
    { name: 'a text that just fits', text: 'a'.repeat(400), shown: 'a'.repeat(400) },
    { name: 'many lines', text: 'a\nb\nc\nd\ne', shown: 'a\nb\nc\nd...' },
    {
      name: 'sentences',
      text: 'Please wear your helmet now. '.repeat(20),
      shown: `${'Please wear your helmet now. '.repeat(13).slice(0, -1)}...`,
    },
    {
      name: 'an emoji at the cut',
      text: `${'a'.repeat(397)}👩‍🚒${'a'.repeat(30)}`,
      shown: `${'a'.repeat(397)}...`,
    },
  ])('is cut where it reads well: $name', ({ text, shown }) => {
    expect(truncateText(text)).toBe(shown);
  });

  it('is long from four lines on', () => {
    expect(['a\nb\nc', 'a\nb\nc\nd', 'a'.repeat(401)].map(isLongText)).toEqual([false, true, true]);
  });

  it('is cut by the width that it has', () => {
    const body = [{ insert: 'word '.repeat(60) }, { insert: '\n' }];
    const cut = truncateDocument(body, 400, 'Show more');

    expect(cut[0]?.insert).toBe('word '.repeat(35).trim());
    expect(cut.slice(1)).toEqual([
      { insert: '...' },
      { insert: 'Show more', attributes: { color: 'grey' } },
      { insert: '\n' },
    ]);
    expect(truncateDocument(body, 0, 'Show more')).toBe(body);
  });

  it('stays whole when only its last line break is too much', () => {
    const body = [{ insert: `${'word '.repeat(30)}end\n` }];
    expect(truncateDocument(body, 320, 'Show more')).toBe(body);
  });

  it('keeps the item of a list in which it is cut', () => {
    const item = { insert: '\n', attributes: { list: 'bullet' } };
    const body = [{ insert: 'Intro\none' }, item, { insert: 'two' }, item, { insert: 'three' }, item];
    const more = [{ insert: '...' }, { insert: 'Show more', attributes: { color: 'grey' } }];

    expect(truncateDocument(body, 80, 'Show more')).toEqual([...body.slice(0, 3), ...more, item]);
  });
});
