/** Firefox 115 knows them as attributes alone: set as properties, they would tell a screen reader nothing. */
const PROPERTIES = [
  'role',
  'ariaAtomic',
  'ariaAutoComplete',
  'ariaDisabled',
  'ariaExpanded',
  'ariaHasPopup',
  'ariaHidden',
  'ariaLabel',
  'ariaLive',
  'ariaMultiLine',
];

for (const property of PROPERTIES) {
  if (!(property in Element.prototype)) {
    const attribute = property.toLowerCase().replace('aria', 'aria-');
    Object.defineProperty(Element.prototype, property, {
      get(this: Element) {
        return this.getAttribute(attribute);
      },
      set(this: Element, value: string | null) {
        if (value === null) {
          this.removeAttribute(attribute);
        } else {
          this.setAttribute(attribute, value);
        }
      },
      configurable: true,
    });
  }
}

export {};
