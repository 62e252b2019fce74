import { cutText } from './cut-text';

describe('cutText', () => {
  it.each([
    ['a text of just the limit', 'a'.repeat(10), 'a'.repeat(10)],
    ['a longer one', 'a'.repeat(11), `${'a'.repeat(10)}...`],
    ['an emoji across the limit', `${'a'.repeat(9)}📸b`, `${'a'.repeat(9)}...`],
    ['a family of joined emoji across the limit', `aaaaa👩‍👩‍👧 b`, 'aaaaa...'],
    ['an accent of its own behind the limit', `${'a'.repeat(9)}e\u0301b`, `${'a'.repeat(9)}...`],
  ])('%s', (_case, text, expected) => {
    expect(cutText(text, 10)).toBe(expected);
  });
});
