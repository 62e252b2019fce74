import DOMPurify from 'dompurify';

/** Elements render often and with the same icons. */
const MOST_REMEMBERED = 500;
const cleaned = new Map<string, string>();

/**
 * Markup that a caller has handed to an element, ready to be inserted: kit elements and harmless HTML stay,
 * whatever could run a script or restyle the page is gone.
 */
export function cleanMarkup(markup: string): string {
  let clean = cleaned.get(markup);
  if (clean === undefined) {
    clean = sanitize(markup);
    if (cleaned.size >= MOST_REMEMBERED) {
      cleaned.clear();
    }
    cleaned.set(markup, clean);
  }
  return clean;
}

function sanitize(markup: string): string {
  return DOMPurify.sanitize(markup, {
    CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /^vorno-/, attributeNameCheck: /^(?!on)/ },
    FORBID_TAGS: ['style'],
    FORBID_ATTR: ['style'],
  });
}
