import { registerLocaleData } from '@angular/common';
import english from '@angular/common/locales/en';
import { type AvailableLanguage } from './available-languages';
import { chooseLanguage } from './choose-language';

export const localeData: Record<AvailableLanguage, () => Promise<{ default: unknown }>> = {
  ar: () => import('@angular/common/locales/ar'),
  da: () => import('@angular/common/locales/da'),
  de: () => import('@angular/common/locales/de'),
  el: () => import('@angular/common/locales/el'),
  en: () => Promise.resolve({ default: english }),
  es: () => import('@angular/common/locales/es'),
  fr: () => import('@angular/common/locales/fr'),
  hr: () => import('@angular/common/locales/hr'),
  hu: () => import('@angular/common/locales/hu'),
  it: () => import('@angular/common/locales/it'),
  mk: () => import('@angular/common/locales/mk'),
  nl: () => import('@angular/common/locales/nl'),
  pl: () => import('@angular/common/locales/pl'),
  pt: () => import('@angular/common/locales/pt'),
  ro: () => import('@angular/common/locales/ro'),
  ru: () => import('@angular/common/locales/ru'),
  sk: () => import('@angular/common/locales/sk'),
  sl: () => import('@angular/common/locales/sl'),
  // The Serbian texts are in Latin script.
  sr: () => import('@angular/common/locales/sr-Latn'),
  sv: () => import('@angular/common/locales/sv'),
  tr: () => import('@angular/common/locales/tr'),
  zh: () => import('@angular/common/locales/zh'),
};

/** Makes the formats of dates and numbers known for the language that the texts are shown in. */
export async function loadLocaleData(browserLanguage?: string): Promise<void> {
  const language = chooseLanguage(browserLanguage);
  try {
    registerLocaleData((await localeData[language]()).default, language);
  } catch (error) {
    console.warn(`The date and number formats of "${language}" could not be loaded.`, error);
    // Without any data under this code, every date on a screen would throw.
    registerLocaleData(english, language);
  }
}
