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

/**
 * React also resets a form after each of its actions. By then it has given what was saved, and that has to stay. What an element
 * itself changes isn't noted: the runtime sets that on an object of its own.
 */
export function noteLaterValue(element: Element, name: string, value: unknown): void {
  const given = firstValues.get(element);
  if (given?.has(name)) {
    given.set(name, value);
  }
}

/** What a reset of its form gives an element back. */
export const firstValue = (element: Element, name: 'checked' | 'value'): unknown =>
  element.getAttribute(name) ?? firstValues.get(element)?.get(name);

/** For the kit's own elements, which change each other: a reset takes that back. */
export function setChecked(element: Element & { checked: unknown }, isChecked: boolean): void {
  const given = firstValues.get(element);
  firstValues.delete(element);
  element.checked = isChecked;
  if (given) {
    firstValues.set(element, given);
  }
}
