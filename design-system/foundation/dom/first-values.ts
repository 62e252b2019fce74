const firstValues = new WeakMap<Element, Map<string, unknown>>();

/**
 * React and Vue give elements their values as properties before they enter the page, and write those of the browser's own fields
 * into the markup as well, since a reset of the form goes by that.
 */
export function noteFirstValues(element: Element, values: ReadonlyMap<string, unknown>): void {
  const given = [...values].filter(
    ([name]) => ['checked', 'value'].includes(name) && !element.hasAttribute(name),
  );
  if (given.length > 0) {
    firstValues.set(element, new Map(given));
  }
}

/** What a reset of its form gives an element back. */
export const firstValue = (element: Element, name: 'checked' | 'value'): unknown =>
  element.getAttribute(name) ?? firstValues.get(element)?.get(name);
