import { type DOMPurify } from 'dompurify';

/** The markup of one of the kit's own icons, or of its spinner, which holds nothing to clean. */
const OWN_ICON = /^\s*<(vorno-(?:icon-[a-z\d-]+|spinner))(?: size="[a-z\d]+")?><\/\1>\s*$/;
const PLAIN_TEXT = /^[^<&]*$/;

/** Elements render often and with the same icons. */
const MOST_REMEMBERED = 500;
const cleaned = new Map<string, string>();

let purifier: DOMPurify | undefined;

/**
 * Markup that a caller has handed to an element, ready to be inserted: kit elements and harmless HTML stay,
 * whatever could run a script or restyle the page is gone. Where the code for that has yet to be loaded, there is
 * nothing to insert until `onLoad` is called.
 */
export function cleanMarkup(markup: string, onLoad: () => void): string {
  if (OWN_ICON.test(markup) || PLAIN_TEXT.test(markup)) {
    return markup;
  }
  if (!purifier) {
    void loadPurifier().then(onLoad);
    return '';
  }
  let clean = cleaned.get(markup);
  if (clean === undefined) {
    clean = sanitize(purifier, markup);
    if (cleaned.size >= MOST_REMEMBERED) {
      cleaned.clear();
    }
    cleaned.set(markup, clean);
  }
  return clean;
}

async function loadPurifier(): Promise<void> {
  purifier = (await import('dompurify')).default;
}

function sanitize(purifier: DOMPurify, markup: string): string {
  return purifier.sanitize(markup, {
    CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /^vorno-/, attributeNameCheck: /^(?!on)/ },
    FORBID_TAGS: ['style'],
    FORBID_ATTR: ['style'],
  });
}
