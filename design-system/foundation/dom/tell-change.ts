/**
 * Where a value changes otherwise than by typing into a native field, no event of the browser tells of it. Pages save, check or count
 * a whole form by these.
 */
export function tellChange(field: Element): void {
  for (const type of ['input', 'change']) {
    field.dispatchEvent(new Event(type, { bubbles: true }));
  }
}
