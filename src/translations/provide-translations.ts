import { LOCALE_ID, type Provider } from '@angular/core';
import { chooseLanguage } from './choose-language';

/** Dates are written in the language of the texts, also where a template names no locale. */
export const provideTranslations = (): Provider => ({
  provide: LOCALE_ID,
  useFactory: () => chooseLanguage(),
});
