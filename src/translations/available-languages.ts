/** The languages that the screens can be shown in, by the code of their table. */
export const AVAILABLE_LANGUAGES = [
  'ar',
  'da',
  'de',
  'el',
  'en',
  'es',
  'fr',
  'hr',
  'hu',
  'it',
  'mk',
  'nl',
  'pl',
  'pt',
  'ro',
  'ru',
  'sk',
  'sl',
  'sr',
  'sv',
  'tr',
  'zh',
] as const;

export type AvailableLanguage = (typeof AVAILABLE_LANGUAGES)[number];

/** Also those that only the dialogs of the phones' shell and push messages are asked for. */
export type KnownLanguage = AvailableLanguage | 'ku' | 'mo';
