import { toTranslationLanguage } from '@kavo/model/translation-status';

/** Into what people who use this browser have things translated. */
export function browserTargetLanguage(): string {
  return toTranslationLanguage(navigator.language.toUpperCase());
}
