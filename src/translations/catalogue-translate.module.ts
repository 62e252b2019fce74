import { NgModule } from '@angular/core';
import {
  provideTranslateLoader,
  provideTranslateService,
  TranslateDirective,
  TranslatePipe,
} from '@ngx-translate/core';
import { MessengerTranslateLoader } from './messenger-translate-loader';

/** English texts for a component that is shown on its own, outside the client. */
@NgModule({
  imports: [TranslateDirective, TranslatePipe],
  exports: [TranslateDirective, TranslatePipe],
  providers: [
    provideTranslateService({
      loader: provideTranslateLoader(MessengerTranslateLoader),
      fallbackLang: 'en',
      lang: 'en',
    }),
  ],
})
export class CatalogueTranslateModule {}
