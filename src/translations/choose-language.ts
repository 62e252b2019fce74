import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';

/** What the user likes to read best, whatever its region. */
export const browserLanguage = (): string | undefined => navigator.languages[0]?.split(/[-_]/)[0];

/** The language of texts, dates and numbers: the browser's own, whatever its region, or else English. */
export function chooseLanguage(wanted = browserLanguage()): AvailableLanguage {
  const code = wanted?.split('-')[0]?.toLowerCase();
  return AVAILABLE_LANGUAGES.find((language) => language === code) ?? 'en';
}

/** What screen readers take their voice from. */
export function pageLanguage(): string {
  const language = chooseLanguage();
  const [wanted = ''] = navigator.languages;
  if (!wanted.toLowerCase().startsWith(language)) {
    return language;
  }
  return language === 'sr' ? 'sr-Latn' : wanted;
}
