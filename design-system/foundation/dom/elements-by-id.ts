import { querySelectorAllDeep } from './query-selector-all-deep';

let search: Promise<Map<string, HTMLElement>> | undefined;

/**
 * All elements of the page that have an id, also those in shadow roots. Whoever asks before the search begins shares it: a long list
 * may have a menu for each of its items, and each menu looks for its button.
 */
export function elementsById(): Promise<Map<string, HTMLElement>> {
  search ??= new Promise((resolve) => {
    setTimeout(() => {
      search = undefined;
      // Of several with the same id, the first one counts.
      const elements = (querySelectorAllDeep(document, '[id]') as HTMLElement[]).reverse();
      resolve(new Map(elements.map((element) => [element.id, element])));
    });
  });
  return search;
}
