/**
 * What the kit page shows of an element, under a title: markup, or a function that fills the container it gets, where the
 * element takes objects or is asked to do something.
 */
export type Examples = Record<string, string | ((container: HTMLElement) => void)>;

/** One piece of markup for each of the values. */
export function each<Value>(values: readonly Value[], markup: (value: Value) => string): string {
  return values.map(markup).join('');
}
