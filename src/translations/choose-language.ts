import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';

/** What the user likes to read best, for `Intl`, which refuses what is no language: some Linux machines say "C". */
export function browserLocale(): string {
  const [wanted = ''] = navigator.languages;
  try {
    const locale = new Intl.Locale(wanted.replaceAll('_', '-'));
    // The app writes Serbian in Latin letters, the platform in Cyrillic ones unless it is told.
    const script = locale.language === 'sr' ? 'Latn' : locale.script;
    return new Intl.Locale(locale, { script }).toString();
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
  return wanted.startsWith(language) ? wanted : language;
}
