import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';

/** What the user likes to read best, for `Intl`, which refuses what is no language: some Linux machines say "C". */
export function browserLocale(): string {
  const [wanted = ''] = navigator.languages;
  try {
    return Intl.getCanonicalLocales(wanted.replaceAll('_', '-'))[0] ?? 'en';
  } catch {
    return 'en';
  }
}

/** The same, whatever its region. */
export const browserLanguage = (): string => browserLocale().replace(/-.*/, '');

/** The language of texts, dates and numbers: the browser's own, whatever its region, or else English. */
export function chooseLanguage(wanted = browserLanguage()): AvailableLanguage {
  const code = wanted.split('-')[0]?.toLowerCase();
  return AVAILABLE_LANGUAGES.find((language) => language === code) ?? 'en';
}

/** What screen readers take their voice from. */
export function pageLanguage(): string {
  const language = chooseLanguage();
  const wanted = browserLocale();
  if (!wanted.startsWith(language)) {
    return language;
  }
  return language === 'sr' ? 'sr-Latn' : wanted;
}
