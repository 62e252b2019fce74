/** Where the page's own nodes lie in an element that has no shadow root. */
const places = new WeakMap<Element, Element>();
const followed = new WeakSet<object>();

/** What a page asks of such an element or does to it, it means for them. */
const MEMBERS = [
  ...['childElementCount', 'childNodes', 'children', 'firstChild', 'innerHTML', 'lastChild', 'textContent'],
  ...['append', 'appendChild', 'hasChildNodes', 'insertBefore', 'moveBefore', 'prepend', 'removeChild'],
  ...['replaceChild', 'replaceChildren'],
];
const INSERTIONS = ['insertAdjacentElement', 'insertAdjacentHTML', 'insertAdjacentText'];

type Method = (this: unknown, ...values: unknown[]) => unknown;

/** For the `ref` of the element in which they shall lie. */
export const holdContent =
  (host: HTMLElement) =>
  (place?: HTMLElement): void => {
    const former = places.get(host);
    if (place && place !== former) {
      const nodes = [...(former ?? host).childNodes];
      place.append(...nodes.filter((node) => !isRendered(node, host)));
      place.dataset['content'] = host.localName;
      places.set(host, place);
      passOn(Object.getPrototypeOf(host) as HTMLElement);
    }
  };

const isRendered = (node: unknown, host: Element) =>
  node instanceof Node && ('s-cn' in node || ('s-hn' in node && node['s-hn'] === host.tagName));

function passOn(prototype: HTMLElement) {
  if (followed.has(prototype)) {
    return;
  }
  followed.add(prototype);
  for (const name of [...MEMBERS, ...INSERTIONS].filter((member) => member in prototype)) {
    const { get, set, value } = descriptorOf(prototype, name);
    const targetOf = (host: Element, first?: unknown) => {
      const isBeside =
        INSERTIONS.includes(name) && ['beforebegin', 'afterend'].includes(`${first as string}`);
      return isBeside || isRendered(first, host) ? undefined : (places.get(host) as never);
    };
    Object.defineProperty(prototype, name, {
      configurable: true,
      ...(value
        ? {
            value(this: Element, ...values: unknown[]) {
              const target = targetOf(this, values[0]);
              return target ? (target[name] as Method)(...values) : (value as Method).apply(this, values);
            },
          }
        : {
            get(this: Element) {
              const target = targetOf(this);
              return target ? (target[name] as unknown) : get!.call(this);
            },
            set(this: Element, to: unknown) {
              const target = targetOf(this);
              if (target) {
                target[name] = to as never;
              } else {
                set!.call(this, to);
              }
            },
          }),
    });
  }
}

function descriptorOf(prototype: object, name: string): PropertyDescriptor {
  return (
    Object.getOwnPropertyDescriptor(prototype, name) ??
    descriptorOf(Object.getPrototypeOf(prototype) as object, name)
  );
}

/** A copy, or a page that adds to its own markup, brings along what the former elements have rendered. */
export function dropRendered(host: Element): void {
  if (hasRendered(host)) {
    host.replaceChildren(...contentOf(host));
  }
}

const hasRendered = (host: Element) => host.querySelector(`:scope > .sc-${host.localName}`) !== null;

function contentOf(host: Element): ChildNode[] {
  const place = host.querySelector(`[data-content="${host.localName}"]`);
  return place ? contentOf(place) : hasRendered(host) ? [] : [...host.childNodes];
}
