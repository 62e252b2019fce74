/*
 * Passes a template's key and params on to the text service. The pipe is pure, so a params object
 * that is changed in place keeps its old text; a new object is needed.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import {
  type CountedTextKey,
  type CountedTextParams,
  type Text,
  type TextParams,
  type TranslatedText,
} from './text-key';
import { TextService } from './text.service';

/** `{{ 'GLOBAL.SAVE' | translate }}`; a key that doesn't exist doesn't compile. */
@Pipe({ name: 'translate' })
export class TranslatePipe implements PipeTransform {
  private readonly texts = inject(TextService);

  transform(key: Text, params?: TextParams): TranslatedText;
  transform(key: CountedTextKey, params: CountedTextParams): TranslatedText;
  transform(key: Text | CountedTextKey, params?: TextParams): TranslatedText {
    return this.texts.get(key as Text, params);
  }
}
