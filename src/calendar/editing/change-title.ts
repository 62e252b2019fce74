import { eventTitleText, sanitizeEventTitle } from '@kavo/model/calendar/event-title';

/** Has a stored title, or an empty one, say what somebody has written. The words that stay are as bold as before. */
export function changeTitle(title: string, text: string): string {
  const pieces = sanitizeEventTitle(title).match(/<[^>]*>|&[^;]*;|[^]/gu) ?? [];
  const before = pieces.filter((piece) => !isTag(piece)).map(eventTitleText);
  const after = [...text];
  const start = countSame(before, after);
  const end = countSame(before.slice(start).reverse(), after.slice(start).reverse());
  const added = sanitizeEventTitle(
    after
      .slice(start, after.length - end)
      .join('')
      // "Sales&notes" would be read as "Sales¬es", and "Interview <TBD>" without its last word.
      .replaceAll('&', '&amp;')
      .replace(/<(?!\/?(?:b|i|strong)>)/gi, '&lt;'),
  );

  let index = 0;
  const changed = pieces.map((piece) => {
    if (isTag(piece)) {
      return piece;
    }
    const isKept = index < start || index >= before.length - end;
    return (index++ === start ? added : '') + (isKept ? piece : '');
  });
  return changed.join('') + (start === before.length ? added : '');
}

const isTag = (piece: string) => piece.startsWith('<');

/** At their beginnings. */
function countSame(one: readonly string[], other: readonly string[]): number {
  const difference = one.findIndex((entry, index) => entry !== other[index]);
  return difference < 0 ? one.length : difference;
}
