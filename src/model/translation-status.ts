/** How far the translation of a post, comment or message has come that somebody asked for. */
export const TranslationStatus = {
  INITIAL: 'INITIAL',
  PENDING: 'PENDING',
  SUCCESS: 'SUCCESS',
  FAILURE: 'FAILURE',
} as const;

export type TranslationStatus = (typeof TranslationStatus)[keyof typeof TranslationStatus];

/** The server's name for a browser language in upper case; only English and Portuguese differ by region. */
export function toTranslationLanguage(code: string): string {
  if (code.startsWith('EN')) {
    return code === 'EN-GB' ? 'EN_GB' : 'EN_US';
  }
  if (code.startsWith('PT')) {
    return code === 'PT-BR' ? 'PT_BR' : 'PT_PT';
  }
  return code.slice(0, 2);
}
