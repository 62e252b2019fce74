/** The standard takes no marks off these. */
const UNMARKED: Readonly<Record<string, string>> = { ı: 'i', ł: 'l', ø: 'o', đ: 'd' };

/** In lower case and without the marks on letters: whoever types "novak" or "sorensen" looks for Novák and Sørensen. */
export function plainLetters(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[ıłøđ\p{M}]/gu, (mark) => UNMARKED[mark] ?? '');
}
