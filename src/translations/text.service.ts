import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Text, type TextParams, type TranslatedText } from './text-key';

/** Looks texts up in the language of the page, which holds as long as the page. */
@Injectable({ providedIn: 'root' })
export class TextService {
  private readonly translate = inject(TranslateService);

  /** Params take the places of the names in double braces. */
  get(key: Text, params?: TextParams): TranslatedText {
    return this.translate.instant(key, params) as TranslatedText;
  }
}
