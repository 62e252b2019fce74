/** The standard takes no marks off these, or tells two ways to write a letter apart. */
const PLAIN: Readonly<Record<string, string>> = {
  ı: 'i',
  ł: 'l',
  ø: 'o',
  đ: 'd',
  ð: 'd',
  ß: 'ss',
  æ: 'ae',
  œ: 'oe',
  // Phones write it by themselves.
  '’': "'",
  // In capitals the end of a word looks like its middle.
  ς: 'σ',
};

/**
 * In lower case and without the marks on letters: whoever types "novak" or "sorensen" looks for Novák and Sørensen. What
 * only one script has, as the vowels of Hindi and Thai, is no such mark.
 */
export function plainLetters(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[ıłøđðßæœς’\p{Script=Inherited}]/gu, (letter) => PLAIN[letter] ?? '');
}
