import { inject, Injectable } from '@angular/core';
import { AVAILABLE_LANGUAGES, type AvailableLanguage } from './available-languages';
import { chooseLanguage } from './choose-language';
import { loadTable } from './load-table';
import { TextService } from './text.service';

@Injectable({ providedIn: 'root' })
export class MessengerTranslationService {
  private readonly texts = inject(TextService);

  static isLanguageSupported(code: string): code is AvailableLanguage {
    return AVAILABLE_LANGUAGES.some((language) => language === code);
  }

  /** Completes when the texts are in place. Their language then holds until the page is loaded anew. */
  async initTranslations(): Promise<void> {
    const language = chooseLanguage();
    const [table, en] = await Promise.all([loadTable(language), loadTable('en')]);
    this.texts.use({ [language]: table, en });
  }
}
