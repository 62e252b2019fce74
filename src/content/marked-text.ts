/** A part of a text, and the markup that stands for it. */
interface MarkedPart {
  index: number;
  lastIndex: number;
  markup: string;
}

/** Writes a text as markup: some parts are known, `rest` writes what lies between them. */
export function markText(text: string, parts: readonly MarkedPart[], rest: (text: string) => string): string {
  let end = 0;
  const before = parts.map(({ index, lastIndex, markup }) => {
    const gap = text.slice(end, index);
    end = lastIndex;
    return rest(gap) + markup;
  });
  return before.join('') + rest(text.slice(end));
}

/** Browsers take many seconds to break such a text into lines, unless its style makes that easier. */
export const isLong = (text: string | null | undefined) => (text?.length ?? 0) > 5000;

/** For `innerHTML`: below `dir="auto"` the browser works out the direction anew for each element that it inserts there. */
export const inOneElement = (markup: string | null | undefined) =>
  `<span${isLong(markup) ? ' class="long-text"' : ''}>${markup ?? ''}</span>`;
