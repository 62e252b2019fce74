import DOMPurify from 'dompurify';

/** Leaves a title its words in bold and no other markup. */
export function sanitizeEventTitle(title: string): string {
  return DOMPurify.sanitize(title, {
    ALLOWED_TAGS: ['b', 'i', 'strong'],
    ALLOWED_ATTR: [],
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  });
}
