import { TranslateService } from '@ngx-translate/core';
import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';

/** The language of texts, dates and numbers: the browser's own, whatever its region, or else English. */
export function chooseLanguage(browserLanguage = TranslateService.getBrowserLang()): AvailableLanguage {
  const code = browserLanguage?.split('-')[0]?.toLowerCase();
  return AVAILABLE_LANGUAGES.find((language) => language === code) ?? 'en';
}
