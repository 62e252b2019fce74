/*
 * Checks the loaded formats through formatDate, by the name of a month.
 */
import { formatDate } from '@angular/common';
import { loadLocaleData, localeData } from './load-locale-data';

describe('loadLocaleData', () => {
  const month = (language: string) => formatDate(new Date(2024, 2, 5), 'MMMM', language);

  // Only the part before the first dash counts, in lower case; ku has no screen texts and ends at
  // English.
  it.each([
    ['PT-br', 'pt', 'março'],
    ['sr-Cyrl-RS', 'sr', 'mart'],
    ['ku', 'en', 'March'],
  ])('writes dates for %s as in "%s"', async (browserLanguage, language, march) => {
    await loadLocaleData(browserLanguage);
    expect(month(language)).toBe(march);
  });

  // Registered formats outlast a test, so this needs a language that no row above loads.
  it('writes English dates when the formats cannot be fetched', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(localeData, 'tr').mockRejectedValue(new TypeError('Failed to fetch'));
    await loadLocaleData('tr-TR');
    expect(month('tr')).toBe('March');
  });
});
