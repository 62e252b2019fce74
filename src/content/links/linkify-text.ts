import { escapeHtml } from '@kavo/platform/text/escape-html';
import { tabsToSpaces } from '@kavo/platform/text/tabs-to-spaces';
import { lateLibrary } from '../late-library';
import { markText } from '../marked-text';

const linkifier = lateLibrary(async () => (await import('./linkifier')).linkifier);

/** Every address has one of these in its middle; most messages have none. */
const MAY_HOLD_LINK = /\S[.:@]\S/;

/**
 * Markup that shows a text as it was typed, with its addresses as links. They become links as soon as the list of
 * domains has arrived: call it in a computed value or a template.
 */
export function linkifyText<Value>(value: Value): Value | string {
  return typeof value === 'string' ? linkifyHtml(tabsToSpaces(value)) : value;
}

/** Looks for links in the text itself: in escaped text, a quote after an address would belong to it. */
function linkifyHtml(text: string): string {
  const links = MAY_HOLD_LINK.test(text) ? linkifier()?.match(text) : undefined;
  const parts = (links ?? []).map(({ index, lastIndex, text: words, url }) => ({
    index,
    lastIndex,
    markup: `<a href="${escapeHtml(url)}" class="parsed-content-link" target="_blank">${escapeHtml(words)}</a>`,
  }));
  return markText(text, parts, escapeHtml);
}
