/** Where what a page has put into an element without a shadow root lies: within what that element has drawn. */
const places = new WeakMap<Element, Element>();
const followed = new WeakSet<object>();

/** What a page asks of such an element, or does to it, is about its own nodes. */
const MEMBERS = [
  ...['childElementCount', 'childNodes', 'children', 'firstChild', 'firstElementChild', 'hasChildNodes'],
  ...['getHTML', 'innerHTML', 'innerText', 'lastChild', 'lastElementChild', 'textContent'],
  ...['append', 'appendChild', 'insertBefore', 'moveBefore', 'prepend', 'removeChild', 'replaceChild'],
  ...['insertAdjacentElement', 'insertAdjacentHTML', 'insertAdjacentText'],
  ...['replaceChildren', 'setHTML', 'setHTMLUnsafe'],
];

/** For the `ref` of the element that is to hold them. It may become another one, with another tag. */
export const holdContent =
  (host: HTMLElement) =>
  (place?: HTMLElement): void => {
    if (place && place !== places.get(host)) {
      place.append(...[...host.childNodes].filter((node) => !hasRendered(host, node)));
      place.dataset['content'] = host.localName;
      places.set(host, place);
      passOn(Object.getPrototypeOf(host) as HTMLElement);
    }
  };

/** The runtime marks it by a class, which a copy has as well. */
const hasRendered = (host: Element, node: unknown) =>
  node instanceof Element && node.classList.contains(`sc-${host.localName}`);

/** An element may hold them in another one of the kit, as a select does in its option list. */
function placeOf(host: Element): Element {
  const place = places.get(host) ?? copiedPlace(host);
  return place ? placeOf(place) : host;
}

/** Until a copy enters the page, the page's nodes lie in it as they did in its original. */
function copiedPlace(host: Element) {
  const first: unknown = descriptorOf(Element.prototype, 'firstElementChild').get!.call(host);
  return hasRendered(host, first) ? host.querySelector(placeIn(host)) : undefined;
}

const placeIn = (host: Element) => `[data-content="${host.localName}"]`;

function passOn(prototype: HTMLElement) {
  if (followed.has(prototype)) {
    return;
  }
  followed.add(prototype);
  // Not every browser has `moveBefore`.
  for (const name of MEMBERS.filter((member) => member in prototype)) {
    const { get, set, value } = descriptorOf(prototype, name);
    const method = value as ((...values: unknown[]) => unknown) | undefined;
    const isAdjacent = name.startsWith('insertAdjacent');
    Object.defineProperty(prototype, name, {
      configurable: true,
      ...(method
        ? {
            value(this: Element, ...values: unknown[]) {
              const [first] = values;
              const isBeside = isAdjacent && /^(beforebegin|afterend)$/i.test(first as string);
              return method.apply(isBeside || hasRendered(this, first) ? this : placeOf(this), values);
            },
          }
        : {
            get(this: Element) {
              return get!.call(placeOf(this)) as unknown;
            },
            set(this: Element, to: unknown) {
              set?.call(placeOf(this), to);
            },
          }),
    });
  }
}

const descriptorOf = (prototype: object, name: string): PropertyDescriptor =>
  Object.getOwnPropertyDescriptor(prototype, name) ??
  descriptorOf(Object.getPrototypeOf(prototype) as object, name);

/**
 * A copy of an element, or markup that a page reads and writes again, brings along what was drawn. The new element draws that anew,
 * around what is the page's own.
 */
export function dropRendered(host: Element): void {
  if (host.querySelector(`:scope > .sc-${host.localName}`)) {
    Element.prototype.replaceChildren.call(host, ...contentOf(host));
  }
}

function contentOf(host: Element): ChildNode[] {
  return renderedNodes(host).flatMap((node) => {
    if (!hasRendered(host, node)) {
      return node;
    }
    const drawn = node as Element;
    const holder = drawn.matches(placeIn(host)) ? drawn : drawn.querySelector(placeIn(host));
    return holder ? contentOf(holder) : [];
  });
}

/** A parser ends a drawn `<p>` before the first block in it: the rest lies beside it then, and the end tag becomes an empty `<p>`. */
function renderedNodes(host: Element): ChildNode[] {
  const nodes = [...(descriptorOf(Node.prototype, 'childNodes').get!.call(host) as NodeListOf<ChildNode>)];
  const hasLeftOver = hasRendered(host, nodes[0]) && nodes.at(-1)!.isEqualNode(document.createElement('p'));
  return hasLeftOver ? nodes.slice(0, -1) : nodes;
}
