import { searchWords } from '@kavo/platform/text/search-words';

/** Shorter terms are not searched. */
export const SEARCH_TERM_MIN_LENGTH = 2;

const MOST_WORDS = 9;

export function sanitizeSearchTerm(term = ''): string[] {
  return searchWords(term.replace(/\p{Quotation_Mark}/gu, ' ')).slice(0, MOST_WORDS);
}
