import { plainLetters } from './plain-letters';
import { searchWords } from './search-words';

/** Whether an item matches one word, which has only plain letters. */
export type WordPredicate<Item> = (item: Item, word: string) => boolean;

/** Whether the word is in the text that `read` takes from an item. */
export const inText =
  <Item>(read: (item: Item) => string | null | undefined): WordPredicate<Item> =>
  (item, word) =>
    plainLetters(read(item) ?? '').includes(word);

/** Tests an item for every word of a term; each word may match by another predicate. */
export function matchesAllWords<Item>(predicates: readonly WordPredicate<Item>[]) {
  return (item: Item, term: string | readonly string[]): boolean =>
    wordsOf(term).every((word) => predicates.some((matches) => matches(item, word)));
}

/** Filters a list by what somebody types into a search field. */
export function createListFilter<Item>(predicates: readonly WordPredicate<Item>[]) {
  return (items: Item[], term: string, extraPredicates: readonly WordPredicate<Item>[] = []): Item[] => {
    if (!term.trim()) {
      return items;
    }
    const words = wordsOf(term);
    const matches = matchesAllWords([...predicates, ...extraPredicates]);
    return items.filter((item) => matches(item, words));
  };
}

function wordsOf(term: string | readonly string[]): readonly string[] {
  return typeof term === 'string' ? searchWords(plainLetters(term)) : term;
}
