import { LanguageCoreApiModel } from '@kavo/core-api/language.dto';
import { toTranslationLanguage } from '@kavo/model/translation-status';

/** Into what people who use this browser have things translated. */
export function browserTargetLanguage(): string {
  return toTranslationLanguage(navigator.language.toUpperCase());
}

/** Whether a text is in a language other than the browser's, and the server can translate it. */
export function canTranslate(language: string | null | undefined): boolean {
  const ours = navigator.language.toUpperCase();
  return (
    !!language &&
    language !== 'UNKNOWN' &&
    !ours.startsWith(language) &&
    LanguageCoreApiModel.some((known) => known === ours.slice(0, 2))
  );
}
