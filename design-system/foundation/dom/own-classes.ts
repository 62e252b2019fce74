interface ElementClass {
  observedAttributes?: string[];
  prototype: HTMLElement & {
    attributeChangedCallback?: (name: string, before: string | null, now: string | null) => void;
  };
}

/**
 * Whoever sets the `class` of an element means the page's own names, and knows of no others: those by which the element is
 * shown and styled stay. `rendered` tells which ones it has given itself.
 */
export function keepOwnClasses<Class extends ElementClass>(
  elementClass: Class,
  rendered: (element: HTMLElement) => string | undefined,
): Class {
  const { observedAttributes = [], prototype } = elementClass;
  const { attributeChangedCallback } = prototype;
  elementClass.observedAttributes = [...observedAttributes, 'class'];
  prototype.attributeChangedCallback = function (name, before, now) {
    if (name !== 'class') {
      attributeChangedCallback?.call(this, name, before, now);
      return;
    }
    const scope = `sc-${this.localName}`;
    const own = ['hydrated', `${scope}-h`, `${scope}-s`, ...(rendered(this)?.split(' ') ?? [])];
    const lost = before?.match(/\S+/g)?.filter((old) => own.includes(old) && !this.classList.contains(old));
    if (lost?.length) {
      this.classList.add(...lost);
    }
  };
  return elementClass;
}
