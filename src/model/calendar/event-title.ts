import DOMPurify from 'dompurify';

const EMPHASIS = {
  ALLOWED_TAGS: ['b', 'i', 'strong'],
  ALLOWED_ATTR: [],
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
};

const isMarkup = (title: string) => /[<&]/.test(title);

/** Leaves a title its words in bold and no other markup. */
export function sanitizeEventTitle(title: string): string {
  return isMarkup(title) ? DOMPurify.sanitize(title, EMPHASIS) : title;
}

/** What a stored title says, as text. */
export function eventTitleText(title: string): string {
  return isMarkup(title)
    ? (DOMPurify.sanitize(title, { ...EMPHASIS, RETURN_DOM_FRAGMENT: true })?.textContent ?? '')
    : title;
}
