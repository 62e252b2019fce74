/*
 * Checks number formats by browser language and pattern, and that what is no number comes back
 * unchanged.
 */
import { L10nNumberPipe } from './l10n-number.pipe';

describe('L10nNumberPipe', () => {
  // '2.1-3' makes 5 into 05.0; 'short' does not fit the pattern's form, so at most two decimals
  // remain.
  it.each([
    ['de-AT', 1234.5678, undefined, '1.234,57'],
    ['de-AT', '1234', undefined, '1.234'],
    ['ja-JP', 1234.5, undefined, '1,234.5'],
    // What some Linux machines say is no language.
    ['C', 1234.5, undefined, '1,234.5'],
    ['en-US', 5, '2.1-3', '05.0'],
    ['en-US', 0.125, 'short', '0.13'],
    ['en-US', '12abc', undefined, '12abc'],
    ['en-US', '', undefined, ''],
    ['en-US', null, undefined, null],
  ])('writes for %s %j by the pattern %s as %j', (browserLanguage, value, pattern, text) => {
    vi.spyOn(navigator, 'languages', 'get').mockReturnValue([browserLanguage]);
    expect(new L10nNumberPipe().transform(value, pattern)).toBe(text);
  });
});
