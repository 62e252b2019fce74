/** What the runtime notes at the nodes of an element that has no shadow root. */
interface NotedNode extends ChildNode {
  /** The element that has rendered it. */
  's-hn'?: string;
  /** It is a slot. */
  's-sr'?: boolean;
  /** It holds the place of what will be rendered. */
  's-cn'?: boolean;
  /** At a slot: that node of its element. */
  's-cr'?: NotedNode;
  /** At a page's own node: its mark, its slot and whose slot that is. */
  's-ol'?: NotedNode;
  's-sn'?: string;
  's-sh'?: string;
  /** At a mark: the node that it stands for. */
  's-nr'?: NotedNode;
}

interface Host extends HTMLElement {
  /** With what it has rendered; `childNodes` holds the page's own nodes only. */
  __childNodes: NodeListOf<NotedNode>;
  __lastChild: ChildNode | null;
}

/** Noted when they are rendered: among thousands of nodes it would take long to look for them. */
const slots = new WeakMap<Element, NotedNode>();

export function noteSlot(slot: NotedNode): void {
  const host = slot['s-cr']?.parentElement;
  if (host) {
    slots.set(host, slot);
  }
}

function slotOf(host: Host): NotedNode | undefined {
  const slot = slots.get(host);
  return host.contains(slot ?? null) ? slot : undefined;
}

/** The nodes that a page has put into an element which has no shadow root, but a slot. They follow that slot. */
export const slottedNodes = (host: Host): ChildNode[] => [...eachSlotted(host)];

function* eachSlotted(host: Host): Generator<NotedNode> {
  const slot = slotOf(host);
  let node: NotedNode | null | undefined = slot ? slot.nextSibling : host.__childNodes[0];
  for (; node; node = node.nextSibling) {
    if (isOfPage(node, host)) {
      yield node;
      // The slot may stand in that of another element itself.
      if (node['s-sr']) {
        return;
      }
    }
  }
}

export const firstSlotted = (host: Host): ChildNode | null => eachSlotted(host).next().value ?? null;

export function lastSlotted(host: Host): ChildNode | null {
  const slot = slotOf(host);
  const parent = (slot?.parentElement ?? host) as Partial<Host>;
  let last = (parent.__lastChild === undefined ? parent.lastChild : parent.__lastChild) ?? null;
  while (last && last !== slot && !isOfPage(last, host)) {
    last = last.previousSibling;
  }
  return last === slot ? null : last;
}

const isOfPage = (node: NotedNode, host: Host) =>
  !node['s-cn'] && !node['s-nr'] && node['s-hn'] !== host.tagName;

/**
 * Where an element renders anew, the runtime finds these nodes by marks, one for each. It is the place of a node that counts, since
 * pages also use methods that the runtime never hears of, such as `after()` of a neighbour: the marks follow.
 */
export function markSlottedNodes(host: Host): void {
  const nodes: NotedNode[] = slottedNodes(host);
  if (!slotOf(host)) {
    // Those that come from another element would count as placed already.
    for (const { 's-ol': mark } of nodes) {
      if (mark) {
        removeMark(mark);
      }
    }
    return;
  }
  const marks = [...host.__childNodes].filter((node) => node['s-nr']);
  if (marks.length !== nodes.length || marks.some((mark, index) => mark['s-nr'] !== nodes[index])) {
    marks.forEach(removeMark);
    for (const node of nodes) {
      setMark(node, host);
    }
  }
}

function setMark(node: NotedNode, host: Host) {
  if (node['s-ol']) {
    removeMark(node['s-ol']);
  }
  const mark: NotedNode = document.createTextNode('');
  mark['s-nr'] = node;
  Object.assign(node, { 's-ol': mark, 's-sn': '', 's-sh': host.tagName });
  Node.prototype.appendChild.call(host, mark);
}

function removeMark(mark: NotedNode) {
  mark.remove();
  const node = mark['s-nr']!;
  // Another element may have taken it over.
  if (node['s-ol'] === mark) {
    node['s-ol'] = undefined;
    node['s-sh'] = undefined;
  }
}

/** What an element has rendered is no part of it: the copy renders for itself, also inside an element of the page. */
function copyOf(node: Node): Node {
  const isOfPage = node instanceof Element && (!('__cloneNode' in node) || node.shadowRoot);
  if (!isOfPage || !node.querySelector('.hydrated')) {
    return node.cloneNode(true);
  }
  const copy = node.cloneNode();
  node.childNodes.forEach((child) => copy.appendChild(copyOf(child)));
  return copy;
}

/** Not every browser has it yet. */
interface MovingElement {
  moveBefore?: (node: Node, child: Node | null) => void;
}

/** The methods of such an element that the runtime leaves out, gets wrong or makes slow. */
export function addSlotMethods(prototype: HTMLElement): void {
  const { cloneNode, insertBefore, moveBefore } = prototype as HTMLElement & MovingElement;
  Object.assign(prototype, {
    appendChild(this: Host, node: Node) {
      const slot = slotOf(this);
      if (!slot) {
        return Node.prototype.appendChild.call(this, node);
      }
      (lastSlotted(this) ?? slot).after(node);
      return node;
    },
    cloneNode(this: Host, deep?: boolean) {
      const copy = cloneNode.call(this, false);
      if (deep) {
        slottedNodes(this).forEach((node) => copy.appendChild(copyOf(node)));
      }
      return copy;
    },
    hasChildNodes(this: HTMLElement) {
      return this.firstChild !== null;
    },
    insertBefore(this: Host, node: Node, child: ChildNode | null) {
      if (!child) {
        return this.appendChild(node);
      }
      if (!isSlottedIn(this, child)) {
        return insertBefore.call(this, node, child);
      }
      child.before(node);
      return node;
    },
    ...(moveBefore && {
      moveBefore(this: Host, node: Node, child: ChildNode | null) {
        const place = document.createComment('');
        this.insertBefore(place, child);
        try {
          moveBefore.call(place.parentNode, node, place);
        } finally {
          place.remove();
        }
      },
    }),
    prepend(this: HTMLElement, ...nodes: (Node | string)[]) {
      const fragment = document.createDocumentFragment();
      fragment.append(...nodes);
      this.insertBefore(fragment, this.firstChild);
    },
    removeChild(this: Host, child: ChildNode) {
      if (!isSlottedIn(this, child)) {
        return Node.prototype.removeChild.call(this, child);
      }
      child.remove();
      return child;
    },
    replaceChild(this: Host, node: Node, child: ChildNode) {
      if (!isSlottedIn(this, child)) {
        return Node.prototype.replaceChild.call(this, node, child);
      }
      child.replaceWith(node);
      return child;
    },
    replaceChildren(this: HTMLElement, ...nodes: (Node | string)[]) {
      this.textContent = '';
      this.append(...nodes);
    },
  });
}

/** As `slottedNodes` would tell, but at once. */
export function isSlottedIn(host: Host, node: NotedNode): boolean {
  return node.parentElement === (slotOf(host)?.parentElement ?? host) && isOfPage(node, host);
}
