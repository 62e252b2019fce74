/** What the kit page shows of an element: markup under a title. */
export type Examples = Record<string, string>;

/** One piece of markup for each of the values. */
export function each<Value>(values: readonly Value[], markup: (value: Value) => string): string {
  return values.map(markup).join('');
}
