import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';
import { chooseLanguage } from './choose-language';

@Injectable({ providedIn: 'root' })
export class MessengerTranslationService {
  private readonly translate = inject(TranslateService);

  static isLanguageSupported(code: string): code is AvailableLanguage {
    return AVAILABLE_LANGUAGES.some((language) => language === code);
  }

  /** Completes when the texts are in place. Their language then holds until the page is loaded anew. */
  async initTranslations(): Promise<void> {
    this.translate.addLangs([...AVAILABLE_LANGUAGES]);
    await Promise.all([
      firstValueFrom(this.translate.setFallbackLang('en')),
      firstValueFrom(this.translate.use(chooseLanguage())),
    ]);
  }
}
