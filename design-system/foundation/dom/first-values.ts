const firstValues = new WeakMap<Element, Map<string, unknown>>();
const followed = new WeakSet<object>();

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
    noteLaterValues(Object.getPrototypeOf(element) as object);
  }
}

/** React also resets a form after each of its actions. By then it has given what was saved, and that has to stay. */
function noteLaterValues(prototype: object) {
  if (followed.has(prototype)) {
    return;
  }
  followed.add(prototype);
  for (const name of ['checked', 'value']) {
    const property = Object.getOwnPropertyDescriptor(prototype, name);
    if (property) {
      Object.defineProperty(prototype, name, {
        ...property,
        set(this: Element, value: unknown) {
          const given = firstValues.get(this);
          if (given?.has(name)) {
            given.set(name, value);
          }
          property.set!.call(this, value);
        },
      });
    }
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
