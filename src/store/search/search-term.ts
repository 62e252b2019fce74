/** Shorter terms are not searched. */
export const SEARCH_TERM_MIN_LENGTH = 2;

const MOST_WORDS = 9;

export function sanitizeSearchTerm(term = ''): string[] {
  return term.replace(/["']/g, ' ').trim().split(/\s+/).slice(0, MOST_WORDS);
}
