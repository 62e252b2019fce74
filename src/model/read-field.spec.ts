/*
 * Checks that texts in many scripts stay unchanged while those that would slow down a browser are
 * cut, split or given one direction.
 */
import { readName, readOptionalText, readText } from './read-field';

describe('a text of the server', () => {
  it.each(['שָׁלוֹם', 'مُحَمَّد', 'ที่นี่', 'क्षत्रिय', 'Tiếng Việt', '👩🏽‍🚒 👍🏿👍🏿', '/'.repeat(2000)])(
    'is kept to the letter: %s',
    (text) => expect([readText(text), readOptionalText(text)]).toEqual([text, text]),
  );

  // The expected texts show the limits: 30 marks in a row, 1000 characters per unbroken word and
  // 5000 turns. The 2200 letters are therefore split into 1000, 1000 and 200.
  it.each([
    ['accents', `h${'\u0301'.repeat(100_000)}i`, `h${'\u0301'.repeat(30)}i`],
    ['skin tones', '🏽'.repeat(100_000), '🏽'.repeat(30)],
    ...['ـ', 'ߊ', 'ท'].map((letter): [string, string, string] => [
      `endless word of ${letter}`,
      letter.repeat(2200),
      `${letter.repeat(1000)}\u200b${letter.repeat(1000)}\u200b${letter.repeat(200)}`,
    ]),
    ...['aש', 'ש١', '\ufb50a', '\u202ea\u202cb'].map((turn): [string, string, string] => [
      `turns of ${turn}`,
      turn.repeat(6000),
      `\u202d${turn.replace(/\p{Bidi_Control}/gu, '').repeat(6000)}`,
    ]),
  ])('freezes no page by its %s', (_what, text, shown) => {
    expect([readText(text), readOptionalText(text)]).toEqual([shown, shown]);
  });

  it('is kept whole where it is a name, unless no name is as long', () => {
    // Each family takes 11 UTF-16 units, so 200 of them make 2200 and stay below the limit of
    // 2500.
    const title = '👨‍👩‍👧‍👦'.repeat(200);
    expect(readOptionalText(title, readName)).toBe(title);
    expect(readName('A-'.repeat(100_000)).length).toBeLessThan(5000);
    expect(readName('\u00a0Ole ')).toBe('Ole');
  });
});
