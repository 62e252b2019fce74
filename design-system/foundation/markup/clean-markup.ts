import DOMPurify from 'dompurify';

/**
 * Markup that a caller has handed to an element, ready to be inserted: kit elements and harmless HTML stay,
 * whatever could run a script or restyle the page is gone.
 */
export function cleanMarkup(markup: string): string {
  return DOMPurify.sanitize(markup, {
    CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /^vorno-/, attributeNameCheck: /^(?!on)/ },
    FORBID_TAGS: ['style'],
    FORBID_ATTR: ['style'],
  });
}
