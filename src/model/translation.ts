import { type TranslationStatus } from './translation-status';

/** The machine translation of a post, a comment or a message; only its status is known before it succeeds. */
export interface Translation<Body = string> {
  status: TranslationStatus;
  /** The id of what was translated. */
  id?: string;
  body?: Body;
  language?: string;
  /** Whether the translation is shown in place of the text. */
  showTranslation?: boolean;
}

/** Of the text that is shown, for the attribute `lang`: screen readers choose their voice by it. */
export function languageOf(
  text: { language?: string | null },
  translation?: Pick<Translation, 'language' | 'showTranslation'>,
): string | null {
  const { language } = translation?.showTranslation ? translation : text;
  return language && language !== 'UNKNOWN' ? language.replace('_', '-') : null;
}
