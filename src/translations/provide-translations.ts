import { LOCALE_ID, type Provider } from '@angular/core';
import { provideTranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { chooseLanguage } from './choose-language';
import { MessengerTranslateLoader } from './messenger-translate-loader';

/** The texts themselves come with `MessengerTranslationService.initTranslations`. */
export function provideTranslations(): Provider[] {
  return [
    provideTranslateService({ loader: provideTranslateLoader(MessengerTranslateLoader) }),
    // Dates are written in the language of the texts, also where a template names no locale.
    { provide: LOCALE_ID, useFactory: () => chooseLanguage() },
  ];
}
